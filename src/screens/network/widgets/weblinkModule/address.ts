import { decodeURL } from '@/core/utils';

const isWebAddress = (text: string) => /^https?:\/\//i.test(text);

/** The web address in what a school entered: as it stands, or decoded where only that makes an address of it. */
export const webAddressOf = (url?: string | null): string | undefined =>
  [url ?? '', decodeURL(url ?? '')].map(text => text.trim()).find(isWebAddress);

export const isPdf = (url?: string | null) => !!url?.trim().toLowerCase().endsWith('.pdf');

import { decodeURL } from '@/core/utils';

const isWebAddress = (text: string) => /^https?:\/\//i.test(text);

/** Returns the web address that a school has entered. Decodes the text only if it isn't a web address already. */
export const webAddressOf = (url?: string | null): string | undefined =>
  [url ?? '', decodeURL(url ?? '')].map(text => text.trim()).find(isWebAddress);

export const isPdf = (url?: string | null) => !!url?.trim().toLowerCase().endsWith('.pdf');

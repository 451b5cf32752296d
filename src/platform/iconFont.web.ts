import { useSyncExternalStore } from 'react';
import type { IconFamily } from './iconFont';

const RETRY = 3000;
const requested = new Set<string>();
const ready = new Set<string>();
const listeners = new Set<() => void>();

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Fetches a font, and retries until this succeeds. */
async function fetchFont(family: IconFamily): Promise<void> {
  const { font, file } = family;
  requested.add(font);
  try {
    document.fonts.add(await new FontFace(font, `url("${file}")`).load());
    ready.add(font);
    for (const listener of listeners) listener();
  } catch {
    setTimeout(() => fetchFont(family), RETRY);
  }
}

/** Returns true when the font is loaded. Before that, the browser would draw an empty box for each icon. */
export function useIconFont(family: IconFamily): boolean {
  if (!requested.has(family.font)) fetchFont(family);
  return useSyncExternalStore(subscribe, () => ready.has(family.font));
}

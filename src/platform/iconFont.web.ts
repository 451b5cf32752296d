import { useSyncExternalStore } from 'react';

const ready = new Set<string>();

function isReady(family: string): boolean {
  if (ready.has(family)) return true;
  const hasCome = [...document.fonts].some(
    font => font.family.replace(/"/g, '') === family && font.status === 'loaded',
  );
  if (hasCome) ready.add(family);
  return hasCome;
}

function subscribe(onChange: () => void): () => void {
  document.fonts.addEventListener('loadingdone', onChange);
  return () => document.fonts.removeEventListener('loadingdone', onChange);
}
const subscribeToNothing = () => () => {};

/** Whether the font has come over the network. Until then the browser draws an empty box for each icon. */
export const useFontReady = (family: string): boolean =>
  useSyncExternalStore(ready.has(family) ? subscribeToNothing : subscribe, () => isReady(family));

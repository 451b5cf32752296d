import { useSyncExternalStore } from 'react';

const familyOf = ({ family }: { family: string }) => family.replace(/"/g, '');
const hasCome = (family: string) =>
  [...document.fonts].some(font => familyOf(font) === family && font.status === 'loaded');

const ready = new Set<string>();
function isReady(family: string): boolean {
  if (!ready.has(family) && hasCome(family)) ready.add(family);
  return ready.has(family);
}

function subscribe(onChange: () => void): () => void {
  document.fonts.addEventListener('loadingdone', onChange);
  return () => document.fonts.removeEventListener('loadingdone', onChange);
}
const subscribeToNothing = () => () => {};

/** Whether the font has come over the network. Until then the browser draws an empty box for each icon. */
export const useFontReady = (family: string): boolean =>
  useSyncExternalStore(ready.has(family) ? subscribeToNothing : subscribe, () => isReady(family));

/** A browser never asks again for a font that the network has failed, unless its rule is written anew. */
function fetchFailedFonts(): void {
  const failed = new Set([...document.fonts].filter(({ status }) => status === 'error').map(familyOf));
  for (const sheet of document.styleSheets) {
    if (sheet.href) continue;
    for (const [index, rule] of [...sheet.cssRules].entries()) {
      if (!(rule instanceof CSSFontFaceRule)) continue;
      if (!failed.has(familyOf({ family: rule.style.getPropertyValue('font-family') }))) continue;
      sheet.deleteRule(index);
      sheet.insertRule(rule.cssText, index);
    }
  }
  for (const family of failed) document.fonts.load(`1em "${family}"`).catch(() => {}); // until the next time
}
addEventListener('online', fetchFailedFonts);

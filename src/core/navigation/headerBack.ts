import { createContext, useContext, useEffect, useRef } from 'react';
import { browserBackKey } from '@/platform/backKey';

/** The key of the page around; a window over it has none. */
export const PageKeyContext = createContext<string | undefined>(undefined);

/** What the arrow in the header of each open page does, by the page's key. */
const arrows = new Map<string, () => void>();

export const headerBackOf = (pageKey = '') => arrows.get(pageKey);

/** Back does on a page what the page's own arrow does. Tells whether there is such an arrow, which a window has not. */
export function useHeaderBack(goBack?: (() => void) | null): boolean {
  const page = useContext(PageKeyContext);
  const newest = useRef(goBack);
  newest.current = goBack;
  const hasArrow = Boolean(goBack);
  useEffect(() => {
    if (!page || !hasArrow) return;
    const press = () => newest.current?.();
    arrows.set(page, press);
    browserBackKey.onChange();
    return () => {
      if (arrows.get(page) === press) arrows.delete(page);
      browserBackKey.onChange();
    };
  }, [page, hasArrow]);
  return hasArrow && page !== undefined;
}

import { createContext, useContext, useEffect, useRef } from 'react';
import { browserBackKey } from '@/platform/backKey';

/** The route key of the surrounding page. It is undefined in a dialog. */
export const PageKeyContext = createContext<string | undefined>(undefined);

/** The action of the back arrow in the header of each open page, by the page's route key. */
const arrows = new Map<string, () => void>();

export const headerBackOf = (pageKey = '') => arrows.get(pageKey);

/**
 * Makes Android's back key and the browser's Back do the same as the arrow in the page's header. Returns false if there
 * is no arrow, or if the header is a dialog's.
 */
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

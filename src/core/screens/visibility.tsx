import { createContext, type ReactNode, useContext } from 'react';

/** Whether the page around is the one on top: the windows of a covered page wait until it is seen again. */
export const VisibilityContext = createContext(true);

/** A part of a page that is in sight while the page is, if it `isShown` there. A page that is covered isn't drawn anew. */
export function VisibilityScope({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const isPageVisible = useContext(VisibilityContext);
  return <VisibilityContext value={isPageVisible && isShown}>{children}</VisibilityContext>;
}

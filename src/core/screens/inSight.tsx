import { createContext, type ReactNode, useContext } from 'react';

/** Whether the page around is the one on top: the windows of a covered page wait until it is seen again. */
export const InSight = createContext(true);

/** A part of a page that is in sight while the page is, if it `isShown` there. A page that is covered isn't drawn anew. */
export function PartInSight({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const isPageInSight = useContext(InSight);
  return <InSight value={isPageInSight && isShown}>{children}</InSight>;
}

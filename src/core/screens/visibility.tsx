import { createContext, type ReactNode, useContext } from 'react';

/** Whether the surrounding page is visible. Dialogs of a covered page stay closed until it is visible again. */
export const VisibilityContext = createContext(true);

/**
 * A part of a page, such as a tab. It is visible while the page is visible and `isShown` is true. Only this component
 * follows the page's visibility, so that the page doesn't render again when it is covered.
 */
export function VisibilityScope({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const isPageVisible = useContext(VisibilityContext);
  return <VisibilityContext value={isPageVisible && isShown}>{children}</VisibilityContext>;
}

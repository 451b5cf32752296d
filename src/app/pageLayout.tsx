import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { PageKeyContext } from '@/core/navigation/headerBack';
import { VisibilityContext } from '@/core/screens/visibility';
import { ErrorBoundary, renderError } from '@/ui/components/frame/ErrorBoundary';
import { type PageProps, PlaceholderPage } from './PlaceholderPage';

/** Tells the windows of a page whether it is on top. */
function FocusVisibility({ children }: { children: ReactElement }) {
  return <VisibilityContext.Provider value={useIsFocused()}>{children}</VisibilityContext.Provider>;
}

/** What both navigators draw around each page: a fault closes the page alone, and "Try Again" opens it anew. */
export const pageLayout = ({ children, ...page }: PageProps & { children: ReactElement }) => (
  <ErrorBoundary
    resetKey={page.route.params}
    fallback={retry => (
      <PlaceholderPage {...page} loading={{ isExecuting: false, error: renderError() }} onRetry={retry} />
    )}
  >
    <PageKeyContext.Provider value={page.route.key}>
      <FocusVisibility>{children}</FocusVisibility>
    </PageKeyContext.Provider>
  </ErrorBoundary>
);

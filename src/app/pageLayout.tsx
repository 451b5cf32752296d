import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { PageKey } from '@/core/navigation/wayBack';
import { InSight } from '@/core/screens/inSight';
import { Boundary, fault } from '@/ui/components/frame/Boundary';
import { type PageProps, StandIn } from './StandIn';

/** Tells the windows of a page whether it is on top. */
function Seen({ children }: { children: ReactElement }) {
  return <InSight.Provider value={useIsFocused()}>{children}</InSight.Provider>;
}

/** What both navigators draw around each page: a fault closes the page alone, and "Try Again" opens it anew. */
export const pageLayout = ({ children, ...page }: PageProps & { children: ReactElement }) => (
  <Boundary
    about={page.route.params}
    fallback={retry => <StandIn {...page} loading={{ isExecuting: false, error: fault() }} onRetry={retry} />}
  >
    <PageKey.Provider value={page.route.key}>
      <Seen>{children}</Seen>
    </PageKey.Provider>
  </Boundary>
);

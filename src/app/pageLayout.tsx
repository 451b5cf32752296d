import type { ReactElement } from 'react';
import { Boundary, fault } from '@/ui/components/frame/Boundary';
import { type PageProps, StandIn } from './StandIn';

/** What both navigators draw around each page: a fault closes the page alone, and "Try Again" opens it anew. */
export const pageLayout = ({ children, ...page }: PageProps & { children: ReactElement }) => (
  <Boundary
    about={page.route.params}
    fallback={retry => <StandIn {...page} loading={{ isExecuting: false, error: fault() }} onRetry={retry} />}
  >
    {children}
  </Boundary>
);

import { type ReactNode, useRef } from 'react';
import { type DrawerHandle, DrawerX } from '../components/drawer/DrawerX';
import { ErrorBoundary, renderingError } from '../components/frame/ErrorBoundary';
import { LoadFailure } from '../components/frame/LoadFailure';
import { LeftSideBar, type SourceScreen } from './LeftSideBar';

interface SideBarDrawerProps {
  /** The page that contains the side bar. */
  sourceScreen: SourceScreen;
  children: (openDrawer: () => void) => ReactNode;
}

/** A main page with the side bar in a drawer. The page's menu button opens the drawer. */
export function SideBarDrawer({ sourceScreen, children }: SideBarDrawerProps) {
  const drawer = useRef<DrawerHandle>(null);
  const sideBar = (
    <ErrorBoundary fallback={retry => <LoadFailure error={renderingError()} onRetry={retry} />}>
      <LeftSideBar sourceScreen={sourceScreen} onCloseDrawer={() => drawer.current?.close()} />
    </ErrorBoundary>
  );
  return (
    <DrawerX ref={drawer} content={sideBar}>
      {children(() => drawer.current?.open())}
    </DrawerX>
  );
}

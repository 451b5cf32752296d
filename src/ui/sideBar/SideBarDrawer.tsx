import { type ReactNode, useRef } from 'react';
import { type DrawerHandle, DrawerX } from '../components/drawer/DrawerX';
import { Boundary, fault } from '../components/frame/Boundary';
import { LoadFailure } from '../components/frame/LoadFailure';
import { LeftSideBar, type SourceScreen } from './LeftSideBar';

interface SideBarDrawerProps {
  /** Tells the side bar where it stands. */
  sourceScreen: SourceScreen;
  children: (openDrawer: () => void) => ReactNode;
}

/** A main page with the side bar in a drawer, which the page's menu button opens. */
export function SideBarDrawer({ sourceScreen, children }: SideBarDrawerProps) {
  const drawer = useRef<DrawerHandle>(null);
  const sideBar = (
    <Boundary fallback={retry => <LoadFailure error={fault()} onRetry={retry} />}>
      <LeftSideBar sourceScreen={sourceScreen} onCloseDrawer={() => drawer.current?.close()} />
    </Boundary>
  );
  return (
    <DrawerX ref={drawer} content={sideBar}>
      {children(() => drawer.current?.open())}
    </DrawerX>
  );
}

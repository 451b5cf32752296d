import type { ReactNode } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { isGuest } from '@/core/session/isLoggedIn';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { Container } from '@/ui/kit';
import type { SourceScreen } from '@/ui/sideBar/LeftSideBar';
import { SideBarDrawer } from '@/ui/sideBar/SideBarDrawer';

export const openSignIn = () => NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.login);

export interface MemberFrameProps {
  userId?: string;
  title: ReactNode;
  /** A button at the header's end. */
  right?: ReactNode;
  /** Tells the side bar which page contains it. */
  sourceScreen: SourceScreen;
  /** Shown above the ad slot at the bottom. */
  footer?: ReactNode;
  children?: ReactNode;
}

/**
 * The frame of a member's main tabs: header, side bar and ad slot. Guests get a back arrow to the sign-in page, and no
 * side bar.
 */
export function MemberFrame({ userId, title, right, sourceScreen, footer, children }: MemberFrameProps) {
  const page = (header: { onBack?: () => void; onMenu?: () => void }) => (
    <Container grayBg>
      <PageHeader toolbarDefaultBg title={title} right={right} {...header} />
      {children}
      {footer}
      <AdsUnit />
    </Container>
  );
  if (isGuest(userId)) return page({ onBack: openSignIn });
  return <SideBarDrawer sourceScreen={sourceScreen}>{openDrawer => page({ onMenu: openDrawer })}</SideBarDrawer>;
}

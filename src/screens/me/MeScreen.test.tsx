import { fireEvent, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { updateAppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { guest, lastCall, openPage, press } from '@/testing/page';
import { MeScreen } from './MeScreen';

jest.mock('react-native-drawer-layout', () => ({ Drawer: ({ children }: { children: ReactNode }) => children }));

test("shows the member's results and news, and opens the member's own pages", async () => {
  updateAppConfig({ IS_APP_UNDER_REVIEW: false });
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(MeScreen);
  await lastCall('getbasicinfo').succeed({
    memberBasicInfo: { memberId: 'm1', userName: 'Ada Hill' },
    memberStanding: { winningPercentage: 50, numOfWins: 3, numOfTies: 1, numOfLosses: 2 },
    unreadAppPushMessageCount: 4,
    isAnyAdmin: true,
  });
  expect(screen.root).toHaveTextContent(/Ada Hill3 W1 T2 L/);
  const hasDot = (button: string) => within(screen.getByLabelText(button)).queryByTestId('dot') !== null;
  expect(['Notifications', 'Messages'].map(hasDot)).toEqual([false, true]);

  for (const button of ['Notifications', 'Messages']) fireEvent.press(screen.getByLabelText(button));
  const entries = ['Become a QVR Hero', 'My Performance', 'Profile Setting', 'Notifications', 'Virtual ID Card'];
  const more = ['Barcode', 'Memberships', 'My Payments / Packages', 'Offline Data', 'About'];
  for (const entry of [...entries, ...more]) fireEvent.press(screen.getByText(entry));
  expect(navigate.mock.calls).toEqual([
    ['APP_ME_PENDING_REQUESTS', {}],
    ['APP_ME_NOTIFICATION_MESSAGE_LIST'],
    ['APP_ME_BECOME_HERO'],
    ['APP_MAIN_PLAYER', { memberId: 'm1', memberName: 'Ada Hill' }],
    ['APP_ME_SETTING'],
    ['APP_ME_NOTIFICATION'],
    ['APP_ME_VIRTUAL_ID_CARD'],
    ['APP_ME_BARCODE'],
    ['APP_ME_MEMBERSHIPS'],
    ['APP_ME_MY_PAYPACKAGES'],
    ['APP_OFFLINE_MANAGE_HOME'],
    ['APP_ABOUT_QUELVARIS'],
  ]);
});

test('asks guests to sign in', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  await openPage(MeScreen, undefined, guest(2));
  expect(screen.root).toHaveTextContent(/^GuestGuestPlease Login to see your profileLogin$/);
  await press('Login');
  expect(navigate).toHaveBeenLastCalledWith('reset', 'APP_LOGIN');
});

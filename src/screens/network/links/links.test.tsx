import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { chooseNetwork } from '@/core/shownSchool';
import { StoreManager } from '@/core/store/StoreManager';
import { calls, lastCall, openPage } from '@/testing/page';
import { AdminLinksScreen } from '../adminLinks/AdminLinksScreen';
import { CheckInLinksScreen } from '../checkInLinks/CheckInLinksScreen';

const hill = { network: { id: 'n1', name: 'Hill' }, showSwitchNetwork: true, enableSwipeCard: true };
const school = { networkId: 'n1' };
const rulePages = [
  ['QR Code Check-In', 'APP_NETWORK_CHECK_IN_BY_MEMBER_ID', school],
  ['Swipe Card Rule', 'APP_NETWORK_SWIPE_CARD_RULE', school],
  ['Scan QR/Bar Code Rule', 'APP_NETWORK_SCAN_CODE_RULE', school],
] as const;
/** Presses each link, and compares the pages that open. */
function checkLinks(links: readonly (readonly [title: string, page: string, params?: object])[]) {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockReset();
  for (const [title] of links) fireEvent.press(screen.getByText(title));
  expect(navigate.mock.calls).toEqual(links.map(([, page, params]) => [page, params]));
}
const notes = () => screen.queryAllByText(/^(Manage|Batch|Check.in player|Config)/).length;

test('shows administrators the links of their school, also after a switch to another one', async () => {
  await openPage(AdminLinksScreen);
  expect(lastCall('adminlinks').input).toEqual({ entityId: '', entityType: 'network' });
  await lastCall('adminlinks').succeed({ adminLinksVm: hill });
  expect(screen.getByText('Hill')).toBeOnTheScreen();
  expect(notes()).toBe(8);
  checkLinks([
    ['Schedule', 'APP_INTRAMURAL', { networkId: 'n1', selectedTab: 'schedule' }],
    ['Message Center', 'APP_NETWORK_MESSAGE_CENTER', school],
    ['Check In', 'APP_NETWORK_SEARCH_CHECK_IN', school],
    ['Card Swipe Check-In', 'APP_NETWORK_SWIPE_CARD_CHECK_IN', school],
    ...rulePages,
    ['Offline Data', 'APP_OFFLINE_MANAGE_HOME'],
  ]);

  const choose = (id: string) => act(async () => void StoreManager.getStore().dispatch(chooseNetwork(id)));
  await choose('n1');
  expect(calls).toHaveLength(1);
  await choose('n2');
  expect(screen.queryByText('Hill')).toBeNull();
  expect(lastCall('adminlinks').input.entityId).toBe('n2');
  await lastCall('adminlinks').succeed({ adminLinksVm: { network: { id: 'n2', name: 'Lake' } } });
  expect([notes(), calls.length]).toEqual([3, 2]);
});

test.each([
  [true, 4],
  [false, 0],
])('shows officials their links (can edit: %s, links: %i)', async (isOfficialCanEdit, count) => {
  await openPage(CheckInLinksScreen);
  await lastCall('checkinlinks').succeed({ checkInLinksVm: { ...hill, isOfficialCanEdit } });
  expect(notes()).toBe(count);
  if (count) checkLinks([['Check In', 'APP_NETWORK_SWIPE_CARD_CHECK_IN', school], ...rulePages]);
});

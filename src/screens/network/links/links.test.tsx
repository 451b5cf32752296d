import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { chooseNetwork } from '@/core/shownSchool';
import { StoreManager } from '@/core/store/StoreManager';
import { calls, lastCall, openPage } from '@/testing/page';
import { AdminLinksScreen } from '../adminLinks/AdminLinksScreen';
import { CheckInLinksScreen } from '../checkInLinks/CheckInLinksScreen';

const hill = { network: { id: 'n1', name: 'Hill' }, showSwitchNetwork: true, enableSwipeCard: true };
const notes = () => screen.queryAllByText(/^(Manage|Batch|Check.in player|Config)/).length;

test('shows administrators the links of their school, also after a switch to another one', async () => {
  await openPage(AdminLinksScreen);
  expect(lastCall('adminlinks').input).toEqual({ entityId: '', entityType: 'network' });
  await lastCall('adminlinks').succeed({ adminLinksVm: hill });
  expect(screen.getByText('Hill')).toBeOnTheScreen();
  expect(notes()).toBe(8);
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  fireEvent.press(screen.getByText('Schedule'));
  expect(navigate).toHaveBeenLastCalledWith('APP_INTRAMURAL', { networkId: 'n1', selectedTab: 'schedule' });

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
});

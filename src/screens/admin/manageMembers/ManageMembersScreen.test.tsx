import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { lastCall, openPage } from '@/testing/page';
import { ManageMembersScreen } from './ManageMembersScreen';

// The list uses timers that would still run after the test.
jest.useFakeTimers();

test('finds members by their address, and opens the chosen one', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await openPage(ManageMembersScreen);
  const field = screen.getByPlaceholderText(/Email/i);
  fireEvent.changeText(field, 'a.test');
  await act(async () => fireEvent(field, 'submitEditing'));
  expect(lastCall('getMembers').input).toEqual({ text: 'a.test' });
  await lastCall('getMembers').succeed([
    { memberId: 'm2', name: 'Ada Lee', email: 'ada@a.test' },
    { memberId: 'm3', name: 'Ben Ray', email: 'ben@a.test' },
  ]);
  expect(screen.root).toHaveTextContent(/Ada Leeada@a\.testBen Rayben@a\.test$/);
  await act(async () => fireEvent.press(screen.getByText('Ben Ray')));
  expect(navigate).toHaveBeenLastCalledWith('APP_ADMIN_MEMBER_DETAILS', { id: 'm3' });
});

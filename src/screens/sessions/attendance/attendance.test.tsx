import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { attendanceScreen } from './AttendancePage';

const EditAttendanceScreen = attendanceScreen('fitness');

const member = (memberId: string, isAttended: boolean) => ({
  memberId,
  pureName: memberId,
  joinedDate: '',
  isAttended,
});
const REPLY = {
  editAttendanceVm: {
    sessionInfo: { subject: 'Yoga', statusCode: 1 },
    participants: [member('Ada', true), member('Ben', false)],
  },
};
const ticks = () => screen.getAllByRole('checkbox').map(box => box.props.accessibilityState.checked);
const press = (name: string) => act(async () => fireEvent.press(screen.getByRole('checkbox', { name })));

test('ticks show at once, and go back when they could not be saved', async () => {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm4' } }));
  const saves: any[] = [];
  jest.spyOn(ApiService, 'post').mockImplementation((path, input, onSuccess, onFailure) => {
    if (path.endsWith('editattendance')) onSuccess?.(REPLY);
    if (path.endsWith('saveattendance')) saves.push({ path, input, onSuccess, onFailure });
  });
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  render(
    <Provider store={store}>
      <EditAttendanceScreen route={{ params: { navParams: { networkId: 'n1', sessionId: 7 } } }} />
    </Provider>,
  );

  await press('Ben');
  expect(ticks()).toEqual([true, true, true]);
  await act(async () => saves[0].onSuccess());
  await press('All Attendance');
  expect(ticks()).toEqual([false, false, false]);
  expect(saves[1]).toMatchObject({
    path: '/v3/fitness/n1/session/saveattendance',
    input: {
      eventId: 7,
      membersAttendance: [
        { memberId: 'Ada', isAttended: false },
        { memberId: 'Ben', isAttended: false },
      ],
    },
  });
  await act(async () => saves[1].onFailure({ code: 5, message: 'Out of order' }));
  expect(ticks()).toEqual([true, true, true]);
  expect(toast).toHaveBeenCalled();

  // The later of two quick ticks reaches the server last; refused, it takes nothing of the earlier one back.
  await press('Ben');
  await press('All Attendance');
  expect(saves).toHaveLength(3);
  await act(async () => saves[2].onSuccess());
  await act(async () => saves[3].onFailure({ code: 5, message: 'Out of order' }));
  expect(ticks()).toEqual([false, true, false]);
});

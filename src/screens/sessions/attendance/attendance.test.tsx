import { screen } from '@testing-library/react-native';
import { mountHost } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { calls, lastCall, openPage, press as pressIt } from '@/testing/page';
import { attendanceScreen } from './AttendancePage';

const EditAttendanceScreen = attendanceScreen('fitness');

const member = (memberId: string, isAttended: boolean) => ({
  memberId,
  pureName: memberId,
  joinedDate: `Day of ${memberId}`,
  isAttended,
});
const REPLY = {
  editAttendanceVm: {
    sessionInfo: { subject: 'Yoga', statusCode: 1 },
    participants: [member('Ada', true), member('Ben', false)],
  },
};
const hide = jest.fn();
mountHost('toast', { show: () => {}, hide });
const ticks = () => screen.getAllByRole('checkbox').map(box => box.props.accessibilityState.checked);
const press = (name: string) => pressIt(name, 'checkbox');
const saves = () => calls.filter(({ path }) => path.endsWith('saveattendance'));

test('shows attendance ticks at once, and removes them when they cannot be saved', async () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  await openPage(EditAttendanceScreen, { networkId: 'n1', sessionId: 7 });
  expect(lastCall('editattendance').input).toEqual({ entityId: 7, entityType: 'fitnesssession' });
  await lastCall('editattendance').succeed(REPLY);
  expect(screen.root).toHaveTextContent(/^OpenYoga.*AdaDay of AdaJoin DateBenDay of BenJoin Date$/);

  await press('Ben');
  expect(ticks()).toEqual([true, true, true]);
  await saves()[0]!.succeed();
  await press('All Attendance');
  expect(ticks()).toEqual([false, false, false]);
  expect(saves()[1]).toMatchObject({
    path: '/v3/fitness/n1/session/saveattendance',
    input: {
      eventId: 7,
      membersAttendance: [
        { memberId: 'Ada', isAttended: false },
        { memberId: 'Ben', isAttended: false },
      ],
    },
  });
  await saves()[1]!.fail(5);
  expect(ticks()).toEqual([true, true, true]);
  expect(toast).toHaveBeenCalled();
  // Others may have changed ticks, too, so the page loads again.
  expect(calls.filter(({ path }) => path.endsWith('/editattendance'))).toHaveLength(2);

  // The later of two quick changes reaches the server last. If it is refused, the earlier one stays.
  await press('Ben');
  await press('All Attendance');
  expect(saves()).toHaveLength(3);
  await saves()[2]!.succeed();
  await saves()[3]!.fail(5);
  expect(ticks()).toEqual([false, true, false]);
});

test('lets screen readers reach the checkboxes', async () => {
  await openPage(EditAttendanceScreen, { networkId: 'n1', sessionId: 7 });
  await lastCall('editattendance').succeed(REPLY);
  for (const box of screen.getAllByRole('checkbox')) {
    // Phones hide everything inside an accessible view.
    for (let { parent } = box; parent; { parent } = parent) {
      const isHost = typeof parent.type === 'string';
      expect(isHost && parent.props.accessible).not.toBe(true);
    }
  }
});

test('keeps the error message of a refused attendance tick while the next one is saved', async () => {
  hide.mockClear();
  await openPage(EditAttendanceScreen, { networkId: 'n1', sessionId: 7 });
  await lastCall('editattendance').succeed(REPLY);
  await press('Ada');
  await press('Ben');
  const [ada, ben] = saves().slice(-2);
  await ada!.fail(5);
  await ben!.succeed();
  expect(hide).not.toHaveBeenCalled();
});

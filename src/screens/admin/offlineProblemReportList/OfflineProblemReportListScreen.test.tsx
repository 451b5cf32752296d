import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { alerts, answerAlert, lastCall, openPage, press } from '@/testing/page';
import { OfflineProblemReportListScreen } from './OfflineProblemReportListScreen';

// The list uses timers that would still run after the test.
jest.useFakeTimers();

test("finds a member's reports by the entered address, and deletes only the chosen one after a question", async () => {
  await openPage(OfflineProblemReportListScreen);
  const field = screen.getByPlaceholderText('Search By Email');
  fireEvent.changeText(field, 'ann+club@a.test');
  await act(async () => fireEvent(field, 'submitEditing'));
  expect(lastCall('search').path).toBe('v3/admin/offlinereport/search?email=ann%2Bclub%40a.test');
  const report = { memberEmail: 'ann+club@a.test', entityType: 1, reportDate: '2030-05-06T15:30:00' };
  await lastCall('search').succeed([8, 9].map(id => ({ ...report, id, entityId: `Game ${id}` })));
  expect(screen.root).toHaveTextContent(/ann\+club@a\.test05\/06\/2030 .*Game 8Playoff GameDelete/);

  await press('Delete');
  expect(alerts.at(-1)!.message).toBe('Delete the report of ann+club@a.test?');
  expect(lastCall('delete')).toBeUndefined();
  await answerAlert('Delete');
  expect(lastCall('delete').path).toBe('v3/admin/offlinereport/delete?id=9');
  await lastCall('delete').succeed();
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  await act(async () => fireEvent.press(screen.getByText('Game 8')));
  await answerAlert('Redirect');
  const vm = { ...report, id: 8, entityId: 'Game 8' };
  expect(navigate).toHaveBeenLastCalledWith('reset', 'APP_ADMIN_OFFLINE_REPORT_DETAIL', { vm });
  expect(screen.getAllByText(/^Game \d/).map(({ props }) => props.children)).toEqual(['Game 8']);
});

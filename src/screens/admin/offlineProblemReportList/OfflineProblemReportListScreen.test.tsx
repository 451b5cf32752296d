import { act, fireEvent, screen } from '@testing-library/react-native';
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
  const report = { memberEmail: 'ann+club@a.test', entityType: 0 };
  await lastCall('search').succeed([8, 9].map(id => ({ ...report, id, entityId: `Game ${id}` })));

  await press('Delete');
  expect(alerts.at(-1)!.message).toBe('Delete the report of ann+club@a.test?');
  expect(lastCall('delete')).toBeUndefined();
  await answerAlert('Delete');
  expect(lastCall('delete').path).toBe('v3/admin/offlinereport/delete?id=9');
  await lastCall('delete').succeed();
  expect(screen.getAllByText(/^Game \d/).map(({ props }) => props.children)).toEqual(['Game 8']);
});

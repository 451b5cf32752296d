import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { NavigationService } from '@/core/navigation/NavigationService';
import { alerts, answerAlert, lastCall, openPage, press } from '@/testing/page';
import { MessageHistoryScreen } from './MessageHistoryScreen';

// Shows the buttons of a row without a swipe.
jest.mock('@/ui/components/inputs/SwipeRow', () => ({
  SwipeRow: ({ actions, children }: { actions: (close: () => void) => ReactNode; children: ReactNode }) => (
    <>
      {children}
      {actions(() => {})}
    </>
  ),
}));

beforeEach(() => jest.useFakeTimers({ now: new Date(2030, 4, 6, 15) }));

const shownSubjects = () => screen.getAllByText(/^Message \d/).map(({ props }) => props.children);

async function openScheduled() {
  await openPage(MessageHistoryScreen, { networkId: 'n1' });
  await press('Scheduled', 'tab');
  const task = { status: 0, progress: 0, scheduleDate: '2030-05-08T10:00:00' };
  const messageTaskList = [1, 2].map(at => ({ ...task, id: `t${at}`, subject: `Message ${at}` }));
  await lastCall('messagehistory').succeed({ networkId: 'n1', viewModel: { messageTaskList } });
}

async function openMessages(tab: string) {
  await openPage(MessageHistoryScreen, { networkId: 'n1' });
  await press(tab, 'tab');
  const messageHistoryList = [1, 2, 3].map(at => ({
    id: `h${at}`,
    subject: `Message ${at}`,
    sendDate: `2030-05-0${at}`,
  }));
  // If the first load fails, the user can try again.
  await lastCall('messagehistory').fail(1);
  await press('Try Again');
  const viewModel = { messageHistoryList, total: 3, pageIndex: 0 };
  await lastCall('messagehistory').succeed({ networkId: 'n1', viewModel });
}

test('keeps the dialog open until the new send time is saved', async () => {
  await openScheduled();
  await press('Reschedule');
  await press('Update');
  // The dialog can't be closed while the request is pending.
  await press('Cancel');
  await lastCall('reschdule').fail(1);
  await press('Update');
  await lastCall('reschdule').succeed(null);
  expect(screen.queryByText('Edit Schedule')).toBeNull();
});

test('reschedules only the chosen message, to exactly the chosen time', async () => {
  await openScheduled();
  await press('Reschedule');
  await act(async () => fireEvent.press(screen.getByText('20')));
  await act(async () => fireEvent.press(screen.getByRole('combobox')));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: '09:15' })));
  await press('Update');
  const scheduledDate = '2030-05-20T14:15:00.000Z';
  expect(lastCall('reschdule').input).toEqual({ networkId: 'n1', taskId: 't2', scheduledDate });
  await lastCall('reschdule').succeed(null);
  expect(screen.getAllByText(/^May \d\d$/).map(({ props }) => props.children)).toEqual(['May 08', 'May 20']);
});

test('unschedules only the chosen message', async () => {
  await openScheduled();
  await press('Delete');
  expect(alerts.at(-1)!.title).toBe('Are you sure to unschedule?');
  expect(lastCall('messagetask')).toBeUndefined();
  await answerAlert('Yes');
  expect(lastCall('messagetask')).toMatchObject({ path: '/v4/networks/messagetask/delete', input: { taskId: 't2' } });
  await lastCall('messagetask').succeed();
  expect(shownSubjects()).toEqual(['Message 1']);
});

test.each([
  ['Recent', 'Are you sure to delete this message history?'],
  ['Draft', 'Are you sure to delete this draft?'],
])('deletes only the chosen message in the tab "%s"', async (tab, question) => {
  await openMessages(tab);
  await press('Delete');
  expect(alerts.at(-1)!.title).toBe(question);
  expect(lastCall('messagehistory/delete')).toBeUndefined();
  await answerAlert('Delete');
  const { path, input, succeed } = lastCall('messagehistory/delete');
  expect([path, input]).toEqual(['/v4/networks/messagehistory/delete', { messageHistoryId: 'h3', networkId: 'n1' }]);
  await succeed();
  expect(shownSubjects()).toEqual(['Message 1', 'Message 2']);
});

test.each([
  ['Recent', 'navigateToPage', ['APP_NETWORK_MESSAGE_HISTORY_DETAIL']],
  ['Draft', 'navigateByAction', ['push', 'APP_NETWORK_MESSAGE_CENTER']],
] as const)('opens the chosen message of the tab "%s"', async (tab, method, page) => {
  const navigate = jest.spyOn(NavigationService, method).mockImplementation(() => {});
  await openMessages(tab);
  expect(screen.root).toHaveTextContent(/Message 1May 01DeleteMessage 2May 02Delete/);
  await act(async () => fireEvent.press(screen.getByText('Message 2')));
  expect(navigate).toHaveBeenLastCalledWith(...page, { networkId: 'n1', messageHistoryId: 'h2' });
});

test('deletes only the checked messages', async () => {
  await openMessages('Recent');
  await act(async () => fireEvent.press(screen.getAllByRole('button', { name: 'Delete' })[0]!));
  for (const at of [0, 2]) await act(async () => fireEvent.press(screen.getAllByRole('checkbox')[at]!));
  await press('Delete');
  await answerAlert('Delete');
  const { path, input, succeed } = lastCall('messagehistory/delete');
  expect(path).toBe('/v4/networks/messagehistory/deletemultiple');
  expect(input).toEqual({ messageHistoryIds: 'h1,h3', messageHistoryIdArray: ['h1', 'h3'], networkId: 'n1' });
  await succeed();
  expect(shownSubjects()).toEqual(['Message 2']);
});

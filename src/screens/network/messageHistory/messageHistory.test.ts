import dayjs from 'dayjs';
import { filterRows } from '../messageHistoryDetail/filterRows';
import { type MessageTask, messageHistory } from './actions';
import { shortDate } from './shortDate';
import { stateOf } from './TaskList';

jest.mock('@/ui/components/inputs/SwipeRow', () => ({}));

const end = (operation: string, start: object, data: unknown = null) => ({
  type: `screens.network.messageHistory.${operation}Success`,
  start: { type: operation, runNumber: 1, ...start },
  data,
});
const { reducer } = messageHistory;
const rows = (...ids: string[]) => ids.map(id => ({ id, subject: id, sendDate: '' }));

test('a reply changes the tab that asked for it', () => {
  let state = reducer(
    undefined,
    end('loadScreenView', { about: 'history' }, { viewModel: { messageHistoryList: rows('a', 'b'), total: 3 } }),
  );
  state = reducer(state, end('loadScreenView', { about: 'task' }, { viewModel: { messageTaskList: [{ id: 't' }] } }));
  state = reducer(
    state,
    end(
      'loadMoreMessageHistory',
      { about: 'history', pageIndex: 1 },
      { messageHistoryList: rows('c'), total: 3, pageIndex: 1 },
    ),
  );
  state = reducer(
    state,
    end(
      'loadMoreMessageHistory',
      { about: 'draft', pageIndex: 0 },
      { messageHistoryList: rows('d'), total: 1, pageIndex: 0 },
    ),
  );
  state = reducer(state, end('deleteMessageHistory', { tab: 'history', ids: ['a', 'c'] }));
  state = reducer(state, end('rescheduleMessageTask', { taskId: 't', scheduledDate: '2026-12-17T18:45:00.000Z' }));
  expect(state.viewModels).toEqual({
    history: { messageHistoryList: rows('b'), total: 1, pageIndex: 1 },
    draft: { messageHistoryList: rows('d'), total: 1, pageIndex: 0 },
    task: { messageTaskList: [{ id: 't', scheduleDate: '2026-12-17T18:45:00.000Z' }] },
  });
});

test.each([
  [0, 0, { badge: { sprimary: true }, canReschedule: true, canDelete: true }],
  [0, 35, { badge: { success: true }, progress: 35, canReschedule: false, canDelete: true }],
  [2, 0, { badge: { danger: true }, canReschedule: false, canDelete: true }],
  [1, 0, { badge: { danger: true }, canReschedule: false, canDelete: false }],
])('a task of status %i at %i', (status, progress, state) =>
  expect(stateOf({ status, progress } as MessageTask)).toMatchObject(state),
);

test('a date is as short as it can be', () => {
  const now = dayjs('2026-05-04T12:00:00');
  const dates = ['2026-05-04T14:30:00', '2026-03-07T10:00:00', '2024-03-07T10:00:00'];
  expect(dates.map(date => shortDate(date, now))).toEqual(['2:30 PM', 'Mar 07', 'Mar 7, 2024']);
});

test('the filters of a message, as they were kept then and now', () => {
  const old = filterRows({ season: 'Fall', approvedTeams: '1' });
  expect([old.length, old[0], old[8]]).toEqual([
    12,
    { label: 'Season', value: 'Fall' },
    { label: 'Approved Teams', value: '1' },
  ]);
  const recent = filterRows({
    isNewFormat: true,
    enableDate: '-1',
    approvedTeams: '1',
    paidTeams: '-1',
    forms: 'Waiver',
  });
  expect(recent).toHaveLength(16);
  expect(recent.map(({ value }) => value).filter(Boolean)).toEqual(['True', 'Not Set', 'Waiver']);
  expect(filterRows({ isNewFormat: true, dateStr: 'May' })).toHaveLength(17);
});

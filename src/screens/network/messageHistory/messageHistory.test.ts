import dayjs from 'dayjs';
import { messagesClosed } from '../../shared/broadcasts';
import { filterRows } from '../messageHistoryDetail/filterRows';
import { type MessageTask, messageHistory } from './actions';
import { dayOrTime } from './dayOrTime';
import { stateOf } from './TaskList';

jest.mock('@/ui/components/inputs/SwipeRow', () => ({}));

const successAction = (operation: string, start: object, data: unknown = null) => ({
  type: `screens.network.messageHistory.${operation}Success`,
  start: { type: operation, runNumber: 1, ...start },
  data,
});
const { reducer } = messageHistory;
const rows = (...ids: (string | number)[]) => ids.map(id => ({ id: String(id), subject: '', sendDate: '' }));

test('changes only the tab that a reply belongs to', () => {
  let state = reducer(
    undefined,
    successAction(
      'loadScreenView',
      { target: 'history' },
      { viewModel: { messageHistoryList: rows('a', 'b'), total: 2, pageIndex: 0 } },
    ),
  );
  state = reducer(
    state,
    successAction('loadScreenView', { target: 'task' }, { viewModel: { messageTaskList: [{ id: 't' }] } }),
  );
  const drafts = { messageHistoryList: rows('d'), total: 1, pageIndex: 0 };
  state = reducer(
    state,
    successAction('loadMoreMessageHistory', { target: 'draft', pageIndex: 0, pageSize: 20 }, drafts),
  );
  state = reducer(state, successAction('deleteMessageHistory', { tab: 'history', ids: ['a'] }));
  state = reducer(
    state,
    successAction('rescheduleMessageTask', { taskId: 't', scheduledDate: '2026-12-17T18:45:00.000Z' }),
  );
  expect(state.viewModels).toMatchObject({
    history: { messageHistoryList: rows('b'), total: 1 },
    draft: drafts,
    task: { messageTaskList: [{ id: 't', scheduleDate: '2026-12-17T18:45:00.000Z' }] },
  });
});

test('removes a draft that was sent before the list has loaded again', () => {
  const viewModel = { messageHistoryList: rows('a', 'b'), total: 2, pageIndex: 0 };
  const state = reducer(undefined, successAction('loadScreenView', { target: 'draft' }, { viewModel }));
  const { draft } = reducer(state, messagesClosed({ ids: ['a'] })).viewModels;
  expect(draft).toMatchObject({ messageHistoryList: rows('b'), total: 1 });
});

describe('message list', () => {
  /** The messages on the server, newest first. */
  let server: ReturnType<typeof rows>;
  const pageOf = (pageIndex: number) => ({
    messageHistoryList: server.slice(pageIndex * 20, (pageIndex + 1) * 20),
    total: server.length,
    pageIndex,
    pageSize: 20,
  });
  type State = ReturnType<typeof reducer>;
  const open = () =>
    reducer(undefined, successAction('loadScreenView', { target: 'history' }, { viewModel: pageOf(0) }));
  const load = (state: State, pageIndex = state.viewModels.history!.pageIndex + 1, reply = pageOf(pageIndex)) =>
    reducer(state, successAction('loadMoreMessageHistory', { target: 'history', pageIndex, pageSize: 20 }, reply));
  const remove = (state: State, ...ids: string[]) => {
    server = server.filter(({ id }) => !ids.includes(id));
    return reducer(state, successAction('deleteMessageHistory', { tab: 'history', ids }));
  };
  const hasMore = ({ viewModels: { history } }: State) => history!.messageHistoryList!.length < history!.total;
  /** Loads pages until the list is complete. */
  function loadAll(state: State) {
    let loaded = state;
    for (let calls = 0; hasMore(loaded); calls++) {
      if (calls > 9) throw new Error('The list asks for pages without end.');
      loaded = load(loaded);
    }
    return loaded.viewModels.history!.messageHistoryList;
  }
  beforeEach(() => {
    server = rows(...Array(50).keys());
  });

  test('skips no message after a deletion', () => {
    expect(loadAll(remove(open(), '3', '4', '19'))).toEqual(server);
    expect(loadAll(remove(load(open()), '25'))).toEqual(server);
    expect(loadAll(remove(open(), ...server.slice(0, 20).map(({ id }) => id)))).toEqual(server);
  });

  test('leaves no gap when messages are deleted while a page is loading', () => {
    const state = remove(open(), '0');
    expect(loadAll(load(state, 1))).toEqual(server);
  });

  test('shows no message twice when new ones were sent, and ends the list at an empty page', () => {
    const state = open();
    const known = server;
    server = [...rows('new'), ...server];
    expect(loadAll(state)).toEqual(known);
    expect(loadAll(load(open(), 1, { ...pageOf(9), total: 99 }))).toEqual(server.slice(0, 20));
  });
});

test.each([
  [0, 0, { badge: { sprimary: true }, canReschedule: true, canDelete: true }],
  [0, 35, { badge: { success: true }, progress: 35, canReschedule: false, canDelete: true }],
  [2, 0, { badge: { danger: true }, canReschedule: false, canDelete: true }],
  [1, 0, { badge: { danger: true }, canReschedule: false, canDelete: false }],
])('shows the state and allowed actions of a scheduled message (status %i, progress %i)', (status, progress, state) =>
  expect(stateOf({ status, progress } as MessageTask)).toMatchObject(state),
);

test('leaves out the day if a date is today, and the year if it is the current one', () => {
  const now = dayjs('2026-05-04T12:00:00');
  const dates = ['2026-05-04T14:30:00', '2026-03-07T10:00:00', '2024-03-07T10:00:00', null, ''];
  expect(dates.map(date => dayOrTime(date, now))).toEqual(['2:30 PM', 'Mar 07', 'Mar 7, 2024', '', '']);
});

test('shows the filters of a message in the old and in the new format', () => {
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
    paidPlayer: '0',
    teamsInPlayoffs: '1',
    suspendStatus: 'All',
    forms: 'Waiver',
  });
  expect(recent).toHaveLength(16);
  expect(recent.filter(({ value }) => value).map(({ label, value }) => `${label}: ${value}`)).toEqual([
    'Suspend Status: All',
    'Approved Teams: True',
    'Paid Teams: Not Set',
    'Paid Players: False',
    'Team in Playoffs: True',
    'Forms: Waiver',
  ]);
  expect(filterRows({ isNewFormat: true, dateStr: 'May' })).toHaveLength(17);
});

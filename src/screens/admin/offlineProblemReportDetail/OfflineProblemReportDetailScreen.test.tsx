import { act, fireEvent, screen } from '@testing-library/react-native';
import { ApiService } from '@/core/api/ApiService';
import { mountHost } from '@/core/prompts';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { OfflineProblemReportDetailScreen } from './OfflineProblemReportDetailScreen';

const task = (gameId: number | string, url = `v3/edit/${gameId}`) => ({
  taskQueueType: 'GAME TASK',
  isGameRelated: true,
  gameId,
  gameType: 0,
  data: { replayData: { apiMethod: 'post', apiUrl: url, jsonData: { gameId } } },
});
const queues = { empty: { queueList: [] }, 'GAME TASK': { queueList: [1, 2, 3].map(id => task(id)) } };

const toasts: (string | undefined)[] = [];
mountHost('toast', { show: ({ text }) => void toasts.push(text), hide: () => {} });

const open = async (pending: unknown = queues) => {
  toasts.length = 0;
  const pendingTaskJson = typeof pending === 'string' ? pending : JSON.stringify(pending);
  const vm = { id: 1, memberId: 'm9', memberEmail: 'm9@demo.test', entityId: '57', entityType: 1, pendingTaskJson };
  await openPage(OfflineProblemReportDetailScreen, { vm });
};
/** The reply writes the ID in upper case, the report in lower case. */
const signIn = () => lastCall('loginUser').succeed({ userId: 'M9', authorization: {} });
const edits = () => calls.filter(({ path }) => path.includes('v3/edit')).map(({ input }) => input.gameId);

test('sends the calls only when the member of the report is signed in', async () => {
  await open();
  await lastCall('loginUser').fail(-2);
  await press('Replay All');
  await press('Replay');
  expect(edits()).toEqual([]);

  await press('Login As This Report User');
  await signIn();
  await press('Replay All');
  expect(edits()).toEqual([1]);
});

test('sends a whole queue in order, continues after a failure, and skips no call when others are deleted', async () => {
  await open({ ...queues, other: { queueList: [task(8), task(9)] } });
  await signIn();
  fireEvent.press(screen.getAllByRole('button', { name: 'Replay All' })[1]!);
  await lastCall('v3/edit/1').succeed({ score: 12 });
  await lastCall('v3/edit/2').fail(7);
  expect(edits()).toEqual([1, 2]);
  expect(toasts).toEqual(['Refused (code: 7)']);
  expect(screen.getByText(/"code": 7/)).toBeTruthy();
  expect(screen.queryByText(/"score": 12/)).toBeNull();

  fireEvent.press(screen.getAllByRole('button', { name: 'Replay All' })[1]!);
  fireEvent.press(screen.getAllByRole('button', { name: 'Delete' })[0]!);
  await answerAlert('Confirm');
  await lastCall('v3/edit/2').succeed();
  await lastCall('v3/edit/3').succeed();
  expect(edits()).toEqual([1, 2, 2, 3]);
  expect(toasts.at(-1)).toBe('All task replay done');

  await press('Replay All');
  expect(edits().at(-1)).toBe(8);
});

test("sends the member's own entries in a form, with the server's newest values for the rest", async () => {
  const others = { gameId: 5, gameType: 0, team1Score: '20' };
  const replay = jest
    .spyOn(ApiService, 'replayAjaxCall')
    .mockRejectedValueOnce({ ok: false, status: 403 })
    .mockResolvedValueOnce({ editGameScoreVm: others })
    .mockRejectedValueOnce({ ok: false, status: 500, problem: 'SERVER_ERROR' });
  // The token has expired.
  jest.spyOn(ApiService, 'tryRefreshToken').mockResolvedValueOnce(true);
  const [apiUrl, entered] = ['v3/me/games/savescore', { gameId: 5, gameType: 0, comments: 'Rain' }];
  const replayData = { apiMethod: 'post', apiUrl, jsonData: { ...entered, team1Score: '10' } };
  await open({ form: { queueList: [{ ...task(5), data: { replayData, edits: entered } }] } });
  await signIn();
  await press('Replay All');
  expect(replay).toHaveBeenLastCalledWith('post', apiUrl, expect.objectContaining({ ...others, comments: 'Rain' }));
  expect(toasts).toEqual([expect.stringContaining('server')]);
});

test('sends no points that the final score includes already', async () => {
  const replay = jest.spyOn(ApiService, 'replayAjaxCall').mockClear();
  const steps = [1, 2].map(deltaValue => {
    const jsonData = { teamId: 't1', stats: [{ statId: 'points', addedPoints: 1, deltaValue }] };
    const replayData = { apiMethod: 'post', apiUrl: 'v3/me/networks/s/games/live/teams/stats', jsonData };
    const scoresBefore = [47, 48].map(score => [score, score]);
    return { ...task(5), key: 'GAME|5@0', data: { replayData, scoresBefore } };
  });
  await open({ 'GAME TASK': { queueList: steps } });
  await signIn();
  const game = { team1Id: 't1', team2Id: 't2', gameResult: 2, team1Score: '50', team2Score: '51' };
  replay.mockImplementation(async () => ({ editGameScoreVm: game }));
  await press('Replay All');
  expect(toasts).toEqual(['All task replay done']);
  expect(replay.mock.calls.filter(([, path]) => path.includes('/live/'))).toEqual([]);

  // The score has risen from 47 to 48 only, so two of the three points are missing.
  game.team1Score = '48';
  await press('Replay All');
  expect(replay.mock.calls.filter(([, path]) => path.includes('/live/'))).toHaveLength(2);
});

test('loads the game before a call that depends on its state', async () => {
  const game = { gameId: 5, gameType: 0, team1Id: 't1', team1Score: '3', team2Score: '2', gameResult: 1 };
  const periodDetails = [{ periodId: 57, periodNumber: 1, periodType: 1 }];
  const replay = jest.spyOn(ApiService, 'replayAjaxCall').mockClear();
  replay.mockResolvedValue({ editGameScoreVm: { ...game, isSportAdmin: true, gamePeriods: { periodDetails } } });
  const call = (apiUrl: string, jsonData: object, overrides?: object) => ({
    ...task(5),
    data: { replayData: { apiMethod: 'post', apiUrl, jsonData }, ...overrides },
  });
  const period = call('v3/games/changecurrentperiod', { currentPeriodId: -1 });
  await open({ calls: { queueList: [period, call('v3/games/calcgameresult', {}, { resultBefore: 2 })] } });
  await signIn();
  await press('Replay All');
  expect(toasts).toEqual(['All task replay done']);
  const edits = replay.mock.calls.filter(([, path]) => !path.includes('/views/'));
  expect(edits).toEqual([['post', 'v3/games/changecurrentperiod', { currentPeriodId: 57 }]]);
});

test('deletes only the calls of the chosen game', async () => {
  const playoff = { ...task(2, 'v3/playoff/2'), gameType: 1 };
  await open({ 'GAME TASK': { queueList: [task(1), task(2), playoff] }, other: { queueList: [task(2), task(3)] } });
  await signIn();
  await press('Delete By Game');
  await act(async () => fireEvent.press(screen.getAllByRole('combobox')[1]!));
  await act(async () => fireEvent.press(screen.getByRole('option', { name: '2' })));
  await press('Delete');
  await answerAlert('Confirm');
  expect(screen.getAllByText(/^v3\//).map(({ props }) => props.children)).toEqual([
    'v3/edit/1',
    'v3/playoff/2',
    'v3/edit/3',
  ]);
});

test('shows a call and the reply to it, or the reason why it failed', async () => {
  await open();
  await signIn();
  expect(screen.root).toHaveTextContent(
    /Emailm9@demo\.testReportDateEntity Id57Entity TypePlayoff GameemptyReplay All/,
  );
  expect(screen.root).toHaveTextContent(
    /Task 1.*Api MethodpostEntity Id\/Type2\/RegularRetry Count0.*URLv3\/edit\/2REQ/,
  );
  await press('Replay');
  expect(screen.getAllByText('Request Sending...')).toHaveLength(2);
  await lastCall('v3/edit/3').succeed({ score: 12 });
  expect(screen.getByText(/"score": 12/)).toBeTruthy();
  expect(screen.getByText('No Error')).toBeTruthy();
  await press('Replay');
  await lastCall('v3/edit/3').fail(7);
  expect(screen.getByText(/"code": 7/)).toBeTruthy();
});

test.each([
  ['no queues', 'null', 0, false],
  ['unreadable text', '{"GAME TASK"', 0, true],
  [
    'more calls than fit on the page',
    { 'GAME TASK': { queueList: Array.from({ length: 15 }, (_, id) => task(id)) } },
    11,
    false,
  ],
  [
    'invalid entries',
    { odd: task(5), worse: { queueList: [null, { gameId: {}, data: 3 }] }, 'no queue': 'x' },
    2,
    false,
  ],
])('shows a report with %s', async (_case, pending, tasks, isUnreadable) => {
  await open(pending);
  await signIn();
  expect(screen.queryAllByText(/^Task \d+$/)).toHaveLength(tasks);
  expect(screen.queryByText('TASK QUEUE JSON PARSE ERROR') !== null).toBe(isUnreadable);
});

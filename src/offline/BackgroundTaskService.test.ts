/*
 * Tests the queue that keeps calls to the server in storage and sends them later. A test stores
 * some calls, loads a fresh copy of the service and moves a fake clock forward, while a mock plays
 * the server. It then compares the paths that were sent and the calls that are left. The prepared
 * answers are used up in the order of sending, so they have to be set before the clock moves. The
 * service variables are filled by the start helpers, which a test has to await first.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { ApiService } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';

jest.mock('@/core/api/ApiService', () => ({ ApiService: { replayAjaxCall: jest.fn(), tryRefreshToken: jest.fn() } }));
jest.mock('@/core/session/SessionValues', () => ({ SessionValues: { get: jest.fn() } }));
/**
 * Plays the server. When the prepared answers are used up and there is no default, it returns
 * undefined, which the service accepts as a success.
 */
const replay = jest.mocked(ApiService.replayAjaxCall);
const KEY = 'BACKGROUND_TASK_STORAGE_KEY';
/**
 * The error when no reply arrives. The call stays stored, and the run ends there.
 */
const NO_CONNECTION = { ok: false, status: null, problem: 'NETWORK_ERROR' };

/**
 * Builds a stored call. Its body repeats the path, so a test can see that path and body stay
 * together. The overrides are placed beside the data, such as the game's key or the member's
 * userId.
 */
const task = (apiUrl: string, overrides: object = {}) => ({
  data: { replayData: { apiMethod: 'post', apiUrl, jsonData: { apiUrl } } },
  ...overrides,
});
/**
 * Reads the saved calls from the entries whose keys begin with KEY. The keys are sorted, so the
 * result doesn't depend on the order in which storage lists them. An unreadable copy also has this
 * prefix and would make JSON.parse throw, so tests that leave one can't use this.
 */
const stored = async () => {
  const keys = (await AsyncStorage.getAllKeys()).filter(key => key.startsWith(KEY));
  return (await AsyncStorage.multiGet([...keys].sort())).map(([, text]) => JSON.parse(text!));
};
const sent = () => replay.mock.calls.map(([, path]) => path);
/**
 * Without an ID, the authorization is undefined too, which means that nobody is signed in.
 */
const signIn = (userId?: string) => {
  const session: Record<string, unknown> = { userId, authorization: userId && { accessToken: 't' } };
  jest.mocked(SessionValues.get).mockImplementation(name => session[name] as any);
};
/**
 * Lets one run of the queue happen and returns the paths of that run. mockClear forgets the
 * recorded calls but keeps the prepared answers, so a test can set them before it calls this.
 * mockReset would remove them.
 */
const runReplay = async () => {
  replay.mockClear();
  await jest.advanceTimersByTimeAsync(5000);
  return sent();
};

/**
 * Only the types are taken here. The modules themselves are loaded again for each start, so no
 * queue survives in memory from an earlier test.
 */
let service: typeof import('./BackgroundTaskService').BackgroundTaskService;
let findRefusedCall: typeof import('./refusedCalls').findRefusedCall;
let flushUnsentCalls: typeof import('@/core/session/unsentCalls').flushUnsentCalls;
/** Called when the open pages have to reload. */
const invalidatePages = jest.fn();
const warn = jest.fn();
/** Starts the app again with these calls stored. */
const start = (...queueList: object[]) => startWith(JSON.stringify({ 'GAME TASK': { isProcessing: true, queueList } }));
async function startWith(text: string): Promise<void> {
  await AsyncStorage.clear();
  await AsyncStorage.setItem(KEY, text);
  // Storage is already filled at this point, so the service finds the calls as it would after a
  // restart of the app.
  jest.isolateModules(() => {
    service = require('./BackgroundTaskService').BackgroundTaskService;
    findRefusedCall = require('./refusedCalls').findRefusedCall;
    flushUnsentCalls = require('@/core/session/unsentCalls').flushUnsentCalls;
    // The spies need the module copies of this same registry. A spy on a copy from outside
    // wouldn't notice what the new service calls.
    jest.spyOn(require('@/core/store/autoRefetch'), 'invalidatePages').mockImplementation(invalidatePages);
    jest.spyOn(require('@/core/ToastHelper').ToastHelper, 'danger').mockImplementation(warn);
  });
  service.startProcessing();
}

beforeEach(() => {
  // Comes before the service starts, so its timers run on the fake clock.
  jest.useFakeTimers();
  replay.mockReset();
  invalidatePages.mockReset();
  warn.mockReset();
  signIn('staff');
});
afterEach(() => {
  // Stops the service while the fake clock, under which it was started, is still in place.
  service.stopProcessing();
  jest.useRealTimers();
});

test('sends the calls in order after a sign-in, and drops those of a deleted game', async () => {
  signIn();
  const deleted = { key: 'GAME|1@0' };
  await start(task('/a', deleted), task('/b', deleted), task('/c'), task('/d'));
  expect(await runReplay()).toEqual([]);

  signIn('staff');
  // Code 209 reports a deleted game, once directly and once inside the data of a reply. Both forms
  // drop the call. Then /c fails without a connection, so /d isn't tried in this run.
  replay
    .mockRejectedValueOnce({ code: 209 })
    .mockRejectedValueOnce({ ok: false, data: { code: 209 } })
    .mockRejectedValueOnce(NO_CONNECTION);
  expect(await runReplay()).toEqual(['/a', '/b', '/c']);
  // The first call left is /c with its failed attempt counted. The empty object matches anything
  // and just shows that a second call is left.
  expect(await stored()).toMatchObject([{ retryCount: 1, error: { problem: 'NETWORK_ERROR' } }, {}]);

  // The sign-in has expired. The call is sent again with a new one.
  replay.mockRejectedValueOnce({ ok: false, status: 403 });
  expect(await runReplay()).toEqual(['/c']);
  expect(ApiService.tryRefreshToken).toHaveBeenCalledTimes(1);
  expect(await runReplay()).toEqual(['/c', '/d']);
  expect(replay).toHaveBeenLastCalledWith('post', '/d', { apiUrl: '/d' });
  expect(await stored()).toEqual([]);
});

test.each<[what: string, game: object | undefined, toast: string]>([
  ['with the names of its teams', { team1Name: 'Owls', team2Name: 'Bees' }, 'Owls – Bees\nThis game was deleted'],
  ["without names, because the game isn't stored on this device", undefined, 'This game was deleted'],
])('shows once that a game was deleted, %s', async (_what, game, toast) => {
  const named = { gameId: 1, gameType: 0 };
  // The third call belongs to a member who isn't signed in, so it isn't sent.
  await start(task('/a', named), task('/b', named), task('/of another member', { ...named, userId: 'official' }));
  const record = JSON.stringify({ saveTime: new Date().toISOString(), data: game });
  // Starting clears the storage, so the game can only be stored afterwards.
  if (game) await AsyncStorage.setItem('OFFLINE_STORAGE_GAME_KEY/1@0', record);
  const gone = { ok: false, data: { code: 209, message: 'This game was deleted' } };
  replay.mockRejectedValueOnce(gone).mockImplementationOnce(async () => {
    // The user drops the last call while it is being sent.
    service.removeAllTaskOfOneGame(1, 0);
    throw gone;
  });
  expect(await runReplay()).toEqual(['/a', '/b']);
  // Two calls were refused for the same game, yet the user sees a single message.
  expect(warn.mock.calls).toEqual([[expect.objectContaining({ text: toast })]]);
});

test('sends new calls at once, and delays a sign-out until they are sent or the server stops replying', async () => {
  await start();
  const add = (path: string) => service.appendTask({ ...task(path), taskQueueType: 'GAME TASK' } as any);
  // Returns a mock that is called when the wait before a sign-out ends. The promise has no value,
  // so one finished wait is recorded as [[undefined]].
  const signOut = () => {
    const signedOut = jest.fn();
    void flushUnsentCalls().then(signedOut);
    return signedOut;
  };
  let answer = (_reply: unknown) => {};
  // Leaves a call open until the test calls answer, which belongs to the latest open call.
  const unanswered = () => new Promise(resolve => (answer = resolve));
  replay.mockImplementationOnce(unanswered);
  add('/a');
  await jest.advanceTimersByTimeAsync(100);
  add('/b');
  const signedOut = signOut();
  await jest.advanceTimersByTimeAsync(100);
  // While /a is open, /b has to wait, and so does the sign-out.
  expect([sent(), signedOut.mock.calls]).toEqual([['/a'], []]);
  answer({});
  await jest.advanceTimersByTimeAsync(100);
  expect([sent(), signedOut.mock.calls]).toEqual([['/a', '/b'], [[undefined]]]);

  replay.mockImplementation(unanswered);
  add('/c');
  const signedOutWithoutReply = signOut();
  // Nothing replies to /c for five seconds, so the sign-out no longer waits for it.
  await jest.advanceTimersByTimeAsync(5000);
  expect(signedOutWithoutReply).toHaveBeenCalled();

  // As long as the server accepts calls, the sign-out waits for all of them.
  replay.mockClear();
  replay.mockImplementation(() => new Promise(resolve => setTimeout(resolve, 3000, {})));
  for (const path of ['/d', '/e', '/f']) add(path);
  // Settles /c, which is still open, so the queue can go on to /d.
  answer({});
  const signedOutSlowly = signOut();
  // Three calls of 3 seconds take 9 seconds. After 8 the last one is still open, and after 10 all
  // are answered. This is longer than the silence that ended the wait for /c, so the limit can't
  // apply to the total time.
  await jest.advanceTimersByTimeAsync(8000);
  expect(signedOutSlowly).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(2000);
  expect([sent(), signedOutSlowly.mock.calls]).toEqual([['/d', '/e', '/f'], [[undefined]]]);
});

test('deletes a pending call that has an undefined parameter', async () => {
  await start();
  replay.mockRejectedValue(NO_CONNECTION);
  // JSON leaves out undefined properties, so a saved copy of this call has no memberId. The call
  // has to be found for deletion all the same.
  const replayData = { apiMethod: 'post', apiUrl: '/a', jsonData: { memberId: undefined } };
  service.appendTask({ taskQueueType: 'GAME TASK', data: { replayData } } as any);
  service.removeTaskByIndex('GAME TASK', 0, service.getPendingTaskByQueueType('GAME TASK')[0]!);
  expect(service.getCurrentTaskCount()).toBe(0);
});

test('blocks only the game of a refused call, but all games when there is no connection', async () => {
  const [one, other] = [{ key: 'GAME|1@0' }, { key: 'GAME|2@0' }];
  await start(task('/1a', one), task('/1b', one), task('/2a', other), task('/2b', other));
  // These answers go to /1a, /2a and /2b. The refusal of /1a blocks /1b, so that call uses up none
  // of them.
  replay.mockRejectedValueOnce({ code: 5, message: 'Not on the roster' }).mockResolvedValueOnce({} as any);
  replay.mockRejectedValueOnce(NO_CONNECTION);
  expect(await runReplay()).toEqual(['/1a', '/2a', '/2b']);
  // The refused /1a is tried again first. It finds no connection, so /2b has to wait for another
  // run.
  replay.mockRejectedValueOnce(NO_CONNECTION);
  expect(await runReplay()).toEqual(['/1a']);
  // The server takes too long for one game.
  replay.mockRejectedValueOnce({ ...NO_CONNECTION, problem: 'TIMEOUT_ERROR' });
  // Unlike a missing connection, a timeout holds up just its own game, so /2b is still sent.
  expect(await runReplay()).toEqual(['/1a', '/2b']);
  expect(await runReplay()).toEqual(['/1a', '/1b']);
});

test('keeps old calls blocked that an older version has stored behind a refused call', async () => {
  const old = (path: string, gameId: number, addedTime: string) => task(path, { gameId, gameType: 0, addedTime });
  const refused = old('/games/checkinplayer', 1, '2020-03-01');
  const today = new Date().toISOString();
  // All calls of a game stay together. The refused call still blocks the others, although its game was edited today.
  await start(
    refused,
    old('/2', 2, '2020-01-01'),
    old('/3', 3, '2020-01-01'),
    old('/3b', 3, today),
    old('/1b', 1, today),
  );
  replay.mockRejectedValueOnce({ code: 5 });
  // The calls of game 2 are all old, so /2 stays behind the refused call. Game 3 also has a call
  // from today, so both of its calls are sent, in their order.
  expect(await runReplay()).toEqual(['/games/checkinplayer', '/3', '/3b']);
  replay.mockRejectedValue({ code: 5 });
  // A new call of game 2 must not overtake /2, which is still blocked.
  service.appendTask(task('/2b', { key: 'GAME|2@0', gameId: 2, gameType: 0 }) as any);
  expect(await runReplay()).not.toContain('/2b');
  replay.mockReset().mockResolvedValue({});
  service.discardCall(findRefusedCall(1, 0)!.task);
  expect(await runReplay()).toEqual(['/2', '/1b', '/2b']);
});

test('sends the blocked calls of a game as soon as its refused call is deleted', async () => {
  const game = { key: 'GAME|1@0', gameId: 1, gameType: 0 };
  await start(task('/a', game), task('/b', game));
  replay.mockRejectedValueOnce({ code: 5, message: 'Not on the roster' });
  expect(await runReplay()).toEqual(['/a']);
  service.discardCall(findRefusedCall(1, 0)!.task);
  // Much shorter than a regular run, so discarding the call has to start the sending itself.
  await jest.advanceTimersByTimeAsync(100);
  expect(sent()).toEqual(['/a', '/b']);
});

test('retries one of several refused calls in each run, and sends the calls of other games', async () => {
  const [one, other, third] = [1, 2, 3].map(game => ({ key: `GAME|${game}@0` }));
  await start(task('/1', one), task('/2', other), task('/1 too', one), task('/3', third));
  // Refuses /1 and /2. The second call of game 1 is blocked, while /3 gets no prepared answer and
  // succeeds.
  replay.mockRejectedValueOnce({ code: 5 }).mockRejectedValueOnce({ code: 5 });
  expect(await runReplay()).toEqual(['/1', '/2', '/3']);
  const tried = [];
  for (let count = 0; count < 4; count++) {
    replay.mockRejectedValueOnce({ code: 5 });
    tried.push(...(await runReplay()));
  }
  // In four runs, both refused calls had two attempts. The list is sorted because the test doesn't
  // fix which of them comes first.
  expect(tried.sort()).toEqual(['/1', '/1', '/2', '/2']);
  expect((await runReplay()).sort()).toEqual(['/1', '/1 too', '/2']);
});

test("reloads the open pages after a game's last pending edit is sent", async () => {
  const edit = (path: string, gameId: number, overrides?: object) =>
    task(path, { key: `GAME|${gameId}@0`, gameId, gameType: 0, ...overrides });
  const others = [edit('/8', 8), edit('/9', 9)];
  await start(edit('/7 of another', 7, { userId: 'official' }), edit('/7', 7), ...others, edit('/7 too', 7));
  // The answers go to /7, /8, /9 and "/7 too". Game 7 keeps a pending edit after this run, so it
  // causes no reload yet.
  replay
    .mockResolvedValueOnce({} as any)
    .mockResolvedValueOnce({} as any)
    .mockResolvedValueOnce({} as any)
    .mockRejectedValueOnce(NO_CONNECTION);
  await runReplay();
  expect(invalidatePages).toHaveBeenCalledTimes(1); // one reload for both other games
  await runReplay();
  // "/7 too" is sent now. The other member's edit of game 7 is still stored, but it doesn't hold
  // back the reload.
  expect(invalidatePages).toHaveBeenCalledTimes(2);
});

test("sends a member's calls only while that member is signed in", async () => {
  const game = { key: 'GAME|1@0' };
  const score = (userId: string, addedTime: string) => task('v3/me/games/savescore', { ...game, userId, addedTime });
  await start(
    task('/staff', { ...game, userId: 'staff' }),
    score('staff', '2030-01-01'),
    { ...score('staff', '2030-01-01'), key: 'GAME|2@0' },
    task('/older version'),
    score('official', '2030-01-02'),
  );
  signIn('guest');
  expect(await runReplay()).toEqual([]);
  signIn('official');
  // The call without a userId is sent during the official's sign-in, while the staff's calls stay
  // stored.
  expect(await runReplay()).toEqual(['/older version', 'v3/me/games/savescore']);
  // The official's score is newer, so only the staff's score of the other game is sent.
  signIn('staff');
  expect(await runReplay()).toEqual(['/staff', 'v3/me/games/savescore']);
});

const attendanceOf = (...team1PlayersAttendance: [memberId: string, isPlayed: boolean][]) => ({
  team1PlayersAttendance: team1PlayersAttendance.map(([memberId, isPlayed]) => ({ memberId, isPlayed })),
  team2PlayersAttendance: [],
});
/**
 * Numbers that were typed in as totals, in contrast to the steps below, which add to a value.
 */
const statsOf = (memberId: string, values: Record<string, string>) => ({
  memberId,
  stats: Object.entries(values).map(([statId, statValue]) => ({ statId, statValue })),
});
/**
 * One live change by a player. With addedPoints 0 it stands for a foul, which leaves the score
 * alone. Period 11 is number 1 of type 0 in the test's game, so its points also count in the
 * period score "0:1".
 */
const step = (teamId: number, addedPoints: number, memberId = 'ben') => ({
  teamId,
  memberId,
  currentPeriodId: 11,
  stats: [{ statId: 'points', statType: 2, addedPoints, deltaValue: 1 }],
});
const GAME = { gameId: 1, gameType: 0 };
const SCORE = 'v3/me/games/savescore';
const STEP = 'v3/me/networks/s/games/live/players/stats';
const STATS = '/v3/games/savememberstats';
const RESULT = 'v3/games/calcgameresult';
const STATE = 'v3/me/networks/s/games/changeplayingstate';
const ATTENDANCE = '/v3/games/saveplayersattendance';
const JERSEY = '/v3/teams/updatejerseynumber';

// A case holds its name, the staff's older edit, the official's later edit and what is left of the
// older one. Null means that nothing is left, while {} means that the call stays with just the
// game's IDs. In "a score before points", the 3 points of team 1 turn 60 into 63 and its period
// score 30 into 33, while the 58 of team 2 stays.
test.each<[what: string, staff: [string, object], official: [string, object], left: object | null]>([
  ['a score before another one', [SCORE, { team1Score: '65' }], [SCORE, { team1Score: '60', team2Score: '62' }], null],
  [
    'a score with a comment before another score',
    [SCORE, { team1Score: '65', isResultFound: true, comments: 'Rain' }],
    [SCORE, { team1Score: '60', isResultFound: false, gameResult: 4 }],
    { comments: 'Rain' },
  ],
  [
    'the score of one team before that of the other, with a comment',
    [SCORE, { team1Score: '65', periodScores: { '0:1': { team1Score: '30' } } }],
    [SCORE, { comments: 'Rain', periodScores: { '0:1': { team2Score: '12' } } }],
    { team1Score: '65', periodScores: { '0:1': { team1Score: '30' } } },
  ],
  [
    'a decision before a comment',
    [SCORE, { isResultFound: true }],
    [SCORE, { comments: 'Rain' }],
    { isResultFound: true },
  ],
  ['a "Game Over" before a decision', [RESULT, {}], [SCORE, { gameResult: 4 }], null],
  ['a "Game Over" before a comment', [RESULT, {}], [SCORE, { comments: 'Rain' }], {}],
  ['the end of the clock before a decision', [STATE, { actions: 4 }], [SCORE, { isResultFound: true }], null],
  [
    'a score before points',
    [SCORE, { team1Score: '60', team2Score: '58', periodScores: { '0:1': { team1Score: '30' } } }],
    [STEP, step(1, 3)],
    { team1Score: '63', team2Score: '58', periodScores: { '0:1': { team1Score: '33' } } },
  ],
  ['points before a score', [STEP, step(1, 1)], [SCORE, { team1Score: '60' }], null],
  ['a foul before a score', [STEP, step(1, 0)], [SCORE, { team1Score: '60' }], step(1, 0)],
  ['points of one team before a score of the other', [STEP, step(2, 1)], [SCORE, { team1Score: '60' }], step(2, 1)],
  [
    "a player's points before a typed number for the same player",
    [STEP, step(1, 1, 'ann')],
    [STATS, statsOf('ann', { points: '4' })],
    step(1, 1, ''),
  ],
  [
    "a player's foul before a typed number for the same player",
    [STEP, step(1, 0, 'ann')],
    [STATS, statsOf('ann', { points: '4' })],
    null,
  ],
  [
    'stats before a later edit of the same ones',
    [STATS, statsOf('ann', { points: '5' })],
    [STATS, statsOf('ann', { points: '4', fouls: '1' })],
    null,
  ],
  [
    'several stats before a later edit of one of them',
    [STATS, statsOf('ann', { points: '5', fouls: '2' })],
    [STATS, statsOf('ann', { points: '4' })],
    statsOf('ann', { fouls: '2' }),
  ],
  [
    'attendance of two players before that of one of them',
    [ATTENDANCE, attendanceOf(['ann', true], ['ben', true])],
    [ATTENDANCE, attendanceOf(['ann', false])],
    attendanceOf(['ben', true]),
  ],
  ['a jersey number before another one', [JERSEY, { teamMemberId: 1 }], [JERSEY, { teamMemberId: 1 }], null],
  [
    "a jersey number before another player's",
    [JERSEY, { teamMemberId: 1 }],
    [JERSEY, { teamMemberId: 2 }],
    { teamMemberId: 1 },
  ],
])(
  'sends only the part of an older edit that is still valid after a later one: %s',
  async (_what, staff, official, expected) => {
    // Both edits have the same game key but different owners. Calls that save a score also carry
    // their fields as edits, beside the request.
    const edit = ([apiUrl, request]: [string, object], userId: string) => ({
      ...task(apiUrl, { key: 'GAME|1@0', userId }),
      data: {
        replayData: { apiMethod: 'post', apiUrl, jsonData: { ...GAME, ...request } },
        ...(apiUrl === SCORE && { edits: { ...GAME, ...request } }),
      },
    });
    const gamePeriods = { periodDetails: [{ periodId: 11, periodNumber: 1, periodType: 0 }] };
    // The same reply answers all calls, so it also describes the game: which team is the first
    // one, and which period has the ID 11.
    replay.mockResolvedValue({ ...GAME, team1Id: 1, team2Id: 2, isOfficialCanEdit: true, gamePeriods } as any);
    signIn('official');
    // The official is signed in, so the staff's edit isn't sent. What remains of it can be read
    // from storage afterwards.
    await start(edit(staff, 'staff'), edit(official, 'official'));
    // Compares the last path only, so other calls may come before the official's edit.
    expect((await runReplay()).at(-1)).toBe(official[0]);
    const left = (await stored()).map(({ data }) => data.edits ?? data.replayData.jsonData);
    expect(left).toEqual(expected ? [{ ...GAME, ...expected }] : []);
  },
);

test('sends the calls that an older version has stored, and keeps a copy of unreadable ones', async () => {
  const ofGame = (gameId: number) => ({ isGameRelated: true, gameId, gameType: 0 });
  // Here the entry holds a plain list of calls instead of named queues, and the calls have no key
  // of their own.
  await startWith(JSON.stringify([task('/7', ofGame(7)), task('/9', ofGame(9)), task('/7 too', ofGame(7))]));
  replay.mockRejectedValueOnce({ code: 5 }).mockRejectedValueOnce({ code: 5 });
  expect(await runReplay()).toEqual(['/7', '/9']);
  // The keys are built from the game's ID and type, so "/7 too" is in the group of /7 and waits
  // behind it.
  expect(Object.keys(service.getCurrentExecutingData())).toEqual(['GAME|7@0', 'GAME|9@0']);
  // The single entry is removed after its calls have been taken over.
  expect(await AsyncStorage.getItem(KEY)).toBeNull();
  // The next start replaces the service variable, and afterEach stops just the latest service.
  // Without this line, the first one would keep running.
  service.stopProcessing();

  const report = jest.spyOn(console, 'error').mockImplementation();
  await startWith('{cut');
  expect(await runReplay()).toEqual([]);
  // Unreadable storage must not stop the queue from taking and sending new calls.
  service.appendTask({ ...task('/new'), taskQueueType: 'GAME TASK' } as any);
  expect(await runReplay()).toEqual(['/new']);
  expect(await AsyncStorage.getItem(`${KEY}_UNREADABLE`)).toBe('{cut');
  expect(report).toHaveBeenCalledTimes(1);
  report.mockRestore();
});

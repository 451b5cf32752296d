import { ApiService } from '@/core/api/ApiService';

jest.mock('@/core/api/ApiService', () => ({
  ApiService: { replayAjaxCall: jest.fn(), getWithOffline: jest.fn(), get: jest.fn() },
}));
jest.mock('@/core/session/SessionValues', () => ({ SessionValues: { get: jest.fn(() => 'somebody') } }));
jest.mock('@/platform/browserWindows', () => jest.requireActual('@/platform/browserWindows.web'));
/** The browser's database. All windows share it, and it is slow. */
const mockStored: Record<string, string> = {};
/** The database can't be read. */
let mockIsLost = false;
const mockDelay = () => new Promise(done => setTimeout(done, 5));
jest.mock('@/platform/storedEntries', () => ({
  storedEntries: {
    read: async (key: string) => mockDelay().then(() => mockStored[key] ?? null),
    keys: async (start: string) => mockDelay().then(() => Object.keys(mockStored).filter(key => key.startsWith(start))),
    readAll: async (start: string) =>
      mockDelay().then(() => Object.fromEntries(Object.entries(mockStored).filter(([key]) => key.startsWith(start)))),
    update: async (key: string, change: (text: string | null | undefined) => string | null | undefined) => {
      await mockDelay();
      const text = change(mockIsLost ? undefined : (mockStored[key] ?? null));
      if (text === null) delete mockStored[key];
      else if (text !== undefined) mockStored[key] = text;
    },
  },
}));
const replay = jest.mocked(ApiService.replayAjaxCall);

/** The browser's locks. Only one window at a time can hold the lock with a name. */
const heldLocks = new Map<string, Promise<unknown>>();
const locks = {
  request(name: string, ...rest: any[]) {
    const work = rest.pop();
    if (rest[0]?.ifAvailable && heldLocks.has(name)) return Promise.resolve(work(null));
    const turn = Promise.resolve(heldLocks.get(name)).then(() => work({}));
    heldLocks.set(name, turn);
    return turn.finally(() => heldLocks.get(name) === turn && heldLocks.delete(name));
  },
};
Object.defineProperty(globalThis, 'navigator', { value: { locks }, configurable: true });

/** Opens the app in another window of the same browser. */
function openTab() {
  let opened: any;
  jest.isolateModules(() => {
    opened = {
      ...require('./gameServices'),
      ...require('./BackgroundTaskService'),
      ...require('./OfflineStorageService'),
      ...require('./offlineData'),
      ...require('@/core/store/StoreManager'),
    };
  });
  return opened as typeof import('./gameServices') &
    typeof import('./BackgroundTaskService') &
    typeof import('./OfflineStorageService') &
    typeof import('./offlineData') &
    typeof import('@/core/store/StoreManager');
}
type BrowserTab = ReturnType<typeof openTab>;

const GAME = { schoolId: 's', team1Id: 1, team2Id: 2, team1Name: '', team2Name: '', isSportAdmin: true };
const score = async ({ LiveScoreSheetService }: BrowserTab, deltaValue: number, gameId = 5) => {
  const stats = [{ statId: 'points', statType: 1, addedPoints: 1, deltaValue }] as any;
  const request = { gameId, gameType: 0, teamId: 1, stats };
  return new Promise<any>((done, fail) => LiveScoreSheetService.saveTeamStats('s', request, done, fail));
};
const sent = () => replay.mock.calls.map(([, , request]: any) => request.stats[0].deltaValue).sort();

test('adds up the points that two windows count in a game, and sends each edit once', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  replay.mockImplementation(() => new Promise(done => setTimeout(done, 100)));
  const [one, other] = [openTab(), openTab()];
  one.OfflineStorageService.saveGame(5, 0, { ...GAME, gameId: 5, gameType: 0 });
  await one.whenSaved();
  // Both windows show the game, and neither reloads it.
  await other.readLatest({ gameId: 5, gameType: 0 });

  await score(one, 3);
  // Both windows edit the game at the same moment.
  expect(await Promise.all([score(other, 2), score(one, 1)])).toMatchObject([{}, {}]);
  await Promise.all([one.whenSaved(), other.whenSaved()]);
  expect(JSON.parse(mockStored['OFFLINE_STORAGE_GAME_KEY/5@0']!).data.team1Score).toBe('6');

  // The window with the last edit is closed. The others send its pending calls.
  const third = openTab();
  for (const { BackgroundTaskService } of [one, third]) BackgroundTaskService.startProcessing();
  await jest.advanceTimersByTimeAsync(6000);
  expect(sent()).toEqual([1, 2, 3]);
  await score(one, 4);
  await jest.advanceTimersByTimeAsync(6000);
  expect(sent()).toEqual([1, 2, 3, 4]);
  expect(third.BackgroundTaskService.getCurrentTaskCount()).toBe(0);
  for (const { BackgroundTaskService } of [one, third]) BackgroundTaskService.stopProcessing();
  jest.useRealTimers();
});

test('counts an edit once when another window sends it while this one loads the game', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  const [one, other] = [openTab(), openTab()];
  const game = { gameId: 6, gameType: 0 };
  one.OfflineStorageService.saveGame(6, 0, { ...GAME, ...game });
  await score(one, 2, 6);
  await one.whenSaved();
  replay.mockResolvedValue(undefined);
  jest.mocked(ApiService.getWithOffline).mockImplementation(async (_path, _game, onSuccess) => {
    one.BackgroundTaskService.startProcessing();
    await jest.advanceTimersByTimeAsync(6000);
    one.BackgroundTaskService.stopProcessing();
    onSuccess?.({ ...GAME, ...game, team1Score: '2' });
  });
  const dispatch = jest.spyOn(other.StoreManager.getStore(), 'dispatch');
  await other.refreshGame(game);
  await jest.advanceTimersByTimeAsync(100);
  expect(dispatch).toHaveBeenLastCalledWith(
    expect.objectContaining({ data: expect.objectContaining({ team1Score: '2' }) }),
  );
  jest.useRealTimers();
});

test('corrects the result after late points, even if two windows have sent them', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  const [one, other] = [openTab(), openTab()];
  const game = { ...GAME, gameId: 10, gameType: 0, team1Score: '0', team2Score: '1', gameResult: 0 };
  one.OfflineStorageService.saveGame(10, 0, game);
  for (const points of [2, 1]) await score(one, points, 10);
  await one.whenSaved();
  await other.readLatest();
  await jest.advanceTimersByTimeAsync(16_000);
  // Somebody else has ended the game. The connection breaks after the first points.
  game.gameResult = 2;
  let isOffline = false;
  replay.mockImplementation(async (_method, path, { stats }: any) => {
    if (isOffline) throw { status: null };
    if (path.endsWith('calcgameresult')) game.gameResult = 1;
    if (path.endsWith('stats')) {
      game.team1Score = String(Number(game.team1Score) + stats[0].deltaValue);
      isOffline = stats[0].deltaValue === 2;
    }
    return path.includes('/views/') ? { editGameScoreVm: { ...game } } : {};
  });
  for (const { BackgroundTaskService } of [one, other]) {
    BackgroundTaskService.startProcessing();
    await jest.advanceTimersByTimeAsync(6000);
    BackgroundTaskService.stopProcessing();
    isOffline = false;
  }
  expect(game).toMatchObject({ team1Score: '3', gameResult: 1 });
  jest.useRealTimers();
});

test('shows the edits of another window, even if the server does not reply', async () => {
  const [one, other] = [openTab(), openTab()];
  const game = { gameId: 7, gameType: 0 };
  one.OfflineStorageService.saveGame(7, 0, { ...GAME, ...game });
  await one.whenSaved();
  await other.readLatest(game);
  await score(one, 3, 7);
  await one.whenSaved();
  jest.mocked(ApiService.getWithOffline).mockResolvedValue(undefined as never);
  const dispatch = jest.spyOn(other.StoreManager.getStore(), 'dispatch');
  await other.refreshGame(game);
  expect(dispatch).toHaveBeenCalledWith(
    expect.objectContaining({ data: expect.objectContaining({ team1Score: '3' }) }),
  );
});

test('counts an edit once while another window is sending it', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  const [one, other] = [openTab(), openTab()];
  const game = { gameId: 8, gameType: 0 };
  one.OfflineStorageService.saveGame(8, 0, { ...GAME, ...game });
  await score(one, 2, 8);
  // The server has got the edit, but hasn't replied yet.
  replay.mockImplementation(async (_method, _path, { gameId }: any) => gameId === 8 && new Promise(() => {}));
  one.BackgroundTaskService.startProcessing();
  await jest.advanceTimersByTimeAsync(6000);
  one.BackgroundTaskService.stopProcessing();
  const counted = { ...GAME, ...game, team1Score: '2' };
  jest.mocked(ApiService.getWithOffline).mockImplementation(async (_path, _game, onSuccess) => onSuccess?.(counted));
  await other.refreshGame(game);
  await jest.advanceTimersByTimeAsync(100);
  expect(other.OfflineStorageService.getGame(8, 0)!.data.team1Score).toBe('2');
  jest.useRealTimers();
});

test('shows pending edits after a restart, even if the server replies before the database', async () => {
  const game = { ...GAME, gameId: 12, gameType: 0 };
  const before = openTab();
  before.OfflineStorageService.saveGame(12, 0, game);
  await score(before, 3, 12);
  await before.whenSaved();
  jest.mocked(ApiService.get).mockImplementation((_path, _game, onSuccess) => onSuccess?.(game));
  const { LiveScoreSheetService } = openTab();
  const shown = new Promise((...ends) => LiveScoreSheetService.loadViewModelFromServer('s', 12, 0, ...ends));
  expect(await shown).toMatchObject({ team1Score: '3' });
});

test("keeps a stored game that this window hasn't read while the database is unavailable", async () => {
  const [one, other] = [openTab(), openTab()];
  one.OfflineStorageService.saveGame(9, 0, { ...GAME, gameId: 9, gameType: 0 });
  await one.whenSaved();
  mockIsLost = true;
  // This happens when a pending call of the game is sent.
  other.storedGames.change('9@0', record => record && { ...record, isInDoubt: true });
  await other.whenSaved();
  mockIsLost = false;
  expect(mockStored['OFFLINE_STORAGE_GAME_KEY/9@0']).toBeDefined();
});

test('keeps the empty record of a call that was deleted while the database couldn’t be opened', async () => {
  const storageKey = 'BACKGROUND_TASK_STORAGE_KEY/sent';
  mockStored[storageKey] = '';
  const next = openTab();
  await next.readLatest();
  await next.whenSaved();
  expect(mockStored[storageKey]).toBe('');
});

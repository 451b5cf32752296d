import dayjs from 'dayjs';
import { BACKGROUND_TASK_STORAGE_KEY, OFFLINE_STORAGE_GAME_KEY } from '@/core/AppValues';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { type GameRef, gameKey, isSameGame, taskKey } from './gameKeys';
import { StoredMap } from './StoredMap';
import type { BackgroundTask, BackgroundTaskQueue, OfflineGameRecord } from './storedRecords';

const KEPT_DAYS = 30;
const LONG_DAYS = 2;

export const isoNow = () => new Date().toISOString();
export const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

const isOlder = ({ saveTime }: OfflineGameRecord, days: number) =>
  !dayjs(saveTime).isAfter(dayjs().subtract(days, 'day'));

const parseGameRecord = (record?: OfflineGameRecord) =>
  record?.saveTime && record.data && !isOlder(record, KEPT_DAYS) ? record : undefined;

/** The key under which a pending call is stored. Calls are sent in the order of their keys. */
export const callKey = (addedTime: string, name: string) => `${addedTime} ${name}`;

/**
 * Reads the calls of older versions. They were stored in queues, in which a refused call blocked the calls of all
 * games, and before that in a list, in which each game had a queue of its own.
 *
 * A game stays in its old queue if all of its calls are old: somebody else has probably decided the game by now, so its
 * calls must stay blocked. The game of the first call stays, too, if that call is old, because it is the one that
 * blocks the others.
 */
function migrateCalls(stored: Record<string, BackgroundTaskQueue> | BackgroundTask[]): Record<string, BackgroundTask> {
  const longAgo = dayjs().subtract(LONG_DAYS, 'day').toISOString();
  const isOld = ({ addedTime }: BackgroundTask) => addedTime < longAgo;
  const calls = Array.isArray(stored)
    ? stored
        .filter(call => call?.isGameRelated && call.gameId !== undefined && call.gameType !== undefined)
        .map(call => ({ ...call, key: taskKey(call.gameId, call.gameType) }))
        .map(call => ({ ...call, queueKey: call.key }))
    : Object.entries(stored).flatMap(([queueKey, queue]) =>
        (queue?.queueList ?? []).map((call, _place, list) => {
          const isOfOldFirst = isOld(list[0]!) && isSameGame(list[0]!, call);
          const isRecent = list.some(one => !isOld(one) && isSameGame(one, call));
          return { ...call, ...((isOfOldFirst || !isRecent) && { queueKey }) };
        }),
      );
  return Object.fromEntries(
    calls.map((call, place) => [
      callKey(String(place).padStart(6, '0'), call.addedTime ?? ''),
      { ...call, key: call.key ?? taskKey(call.gameId, call.gameType) },
    ]),
  );
}

/** The games that can be edited without a connection. */
export const storedGames = new StoredMap<OfflineGameRecord>(
  OFFLINE_STORAGE_GAME_KEY,
  parseGameRecord,
  stored => stored,
  save,
);
/** The calls that the server has yet to get. */
export const pendingCalls = new StoredMap<BackgroundTask>(
  BACKGROUND_TASK_STORAGE_KEY,
  call => call,
  migrateCalls,
  save,
);

/** Finds out which calls other windows have added or removed, and reads the newest state of a game. */
export async function readLatest(game?: GameRef): Promise<void> {
  await Promise.all([pendingCalls.readNew(), game && storedGames.read(gameKey(game.gameId, game.gameType))]);
}

/** Reads the newest state of all games and all pending calls. */
export async function readAllLatest(): Promise<void> {
  await Promise.all([pendingCalls.readAll(), storedGames.readAll()]);
}

let saving: Promise<boolean> | undefined;
let isFullAlertShown = false;

/** Resolves when all changes up to now are stored. Returns false if there was no room for some of them. */
export const whenSaved = async (): Promise<boolean> => (await saving) ?? true;

function save(): void {
  saving ??= saveAll();
}

/** Stores the changed entries one after the other, also those that change meanwhile. */
async function saveAll(): Promise<boolean> {
  // An edit changes its game first and then adds its call, without a pause. Wait until both are done.
  await Promise.resolve();
  const failed = new Set<string>();
  for (let next = findUnsaved(failed); next; next = findUnsaved(failed)) {
    if (!(await write(next))) failed.add(next.key);
  }
  saving = undefined;
  if (!failed.size) isFullAlertShown = false;
  return !failed.size;
}

interface Unsaved {
  map: StoredMap<any>;
  key: string;
  /** The entry is a pending call, or a game with pending calls. */
  isPending: boolean;
}

const hasPendingCalls = (key: string) =>
  Object.values(pendingCalls.entries).some(({ gameId, gameType }) => gameKey(gameId, gameType) === key);

/** Calls are stored before games: if only the game were stored, the server would never get the edit. */
function findUnsaved(failed: Set<string>): Unsaved | undefined {
  const call = pendingCalls.unsavedKeys.find(key => !failed.has(key));
  if (call) return { map: pendingCalls, key: call, isPending: true };
  const games = storedGames.unsavedKeys.filter(key => !failed.has(key));
  const pending = games.find(hasPendingCalls);
  const key = pending ?? games[0];
  return key ? { map: storedGames, key, isPending: !!pending } : undefined;
}

async function write(unsaved: Unsaved): Promise<boolean> {
  try {
    await unsaved.map.write(unsaved.key);
    return true;
  } catch {
    if (await makeRoom(unsaved.isPending)) return write(unsaved);
    if (!unsaved.isPending) storedGames.stopSaving(unsaved.key);
    else if (!isFullAlertShown) {
      isFullAlertShown = true;
      showAlert('', t('screens.game.gameOfflineProcessor.deviceIsFull'), [{ text: t('screens.base.ok') }]);
    }
    return false;
  }
}

/**
 * Deletes the oldest tenth of the games without pending calls. To make room for something that isn't pending, it
 * deletes only games that nobody has used for a day.
 */
async function makeRoom(isForPending: boolean): Promise<boolean> {
  try {
    await storedGames.readAll();
    const idle = Object.entries(storedGames.entries)
      .filter(([key, record]) => !hasPendingCalls(key) && (isForPending || isOlder(record, 1)))
      .sort(([, one], [, other]) => one.saveTime.localeCompare(other.saveTime));
    for (const [key] of idle.slice(0, Math.ceil(idle.length / 10))) await storedGames.remove(key);
    return idle.length > 0;
  } catch {
    return false;
  }
}

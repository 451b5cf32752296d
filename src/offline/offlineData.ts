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

const gameOf = (record?: OfflineGameRecord) =>
  record?.saveTime && record.data && !isOlder(record, KEPT_DAYS) ? record : undefined;

/** Calls go out in the order of their keys. */
export const callKey = (addedTime: string, name: string) => `${addedTime} ${name}`;

/**
 * Calls were once stored in queues, and before that in a list, whose games each have a queue of their own. There a refused
 * call held back all others. A game that has waited so for long goes on waiting: by now somebody else has decided it. So
 * does the game of an old first call, even if it was edited lately: without that call the others would go out.
 */
function callsOfOld(stored: Record<string, BackgroundTaskQueue> | BackgroundTask[]): Record<string, BackgroundTask> {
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
export const storedGames = new StoredMap<OfflineGameRecord>(OFFLINE_STORAGE_GAME_KEY, gameOf, stored => stored, save);
/** The calls that the server is owed. */
export const pendingCalls = new StoredMap<BackgroundTask>(BACKGROUND_TASK_STORAGE_KEY, call => call, callsOfOld, save);

/** Resolves when the waiting calls, and a game, are known here as they stand, whichever window changed them. */
export async function readLatest(game?: GameRef): Promise<void> {
  await Promise.all([pendingCalls.readNew(), game && storedGames.read(gameKey(game.gameId, game.gameType))]);
}

/** The same for every game, and for what has come of the calls. */
export async function readAllLatest(): Promise<void> {
  await Promise.all([pendingCalls.readAll(), storedGames.readAll()]);
}

let saving: Promise<boolean> | undefined;
let isLossTold = false;

/** Resolves when every change up to now has been stored, and says whether there was room for all of them. */
export const whenSaved = async (): Promise<boolean> => (await saving) ?? true;

function save(): void {
  saving ??= saveAll();
}

/** One write at a time; what changes meanwhile follows. */
async function saveAll(): Promise<boolean> {
  // An edit changes its game and adds its call in one go.
  await Promise.resolve();
  const failed = new Set<string>();
  for (let next = findUnsaved(failed); next; next = findUnsaved(failed)) {
    if (!(await write(next))) failed.add(next.key);
  }
  saving = undefined;
  if (!failed.size) isLossTold = false;
  return !failed.size;
}

interface Unsaved {
  map: StoredMap<any>;
  key: string;
  /** The server has yet to hear of something in it. */
  isPending: boolean;
}

const hasPendingCalls = (key: string) =>
  Object.values(pendingCalls.entries).some(({ gameId, gameType }) => gameKey(gameId, gameType) === key);

/** The calls come first: an edit that is stored without its call would never reach the server. */
function findUnsaved(failed: Set<string>): Unsaved | undefined {
  const call = pendingCalls.unsavedKeys.find(key => !failed.has(key));
  if (call) return { map: pendingCalls, key: call, isPending: true };
  const waiting = storedGames.unsavedKeys.filter(key => !failed.has(key));
  const owed = waiting.find(hasPendingCalls);
  const key = owed ?? waiting[0];
  return key ? { map: storedGames, key, isPending: !!owed } : undefined;
}

async function write(unsaved: Unsaved): Promise<boolean> {
  try {
    await unsaved.map.write(unsaved.key);
    return true;
  } catch {
    if (await makeRoom(unsaved.isPending)) return write(unsaved);
    if (!unsaved.isPending) storedGames.stopSaving(unsaved.key);
    else if (!isLossTold) {
      isLossTold = true;
      showAlert('', t('screens.game.gameOfflineProcessor.deviceIsFull'), [{ text: t('screens.base.ok') }]);
    }
    return false;
  }
}

/**
 * The oldest tenth of the games gives way that owe the server nothing: all of them to what it is owed, those that
 * nobody has used today to other games.
 */
async function makeRoom(isForOwed: boolean): Promise<boolean> {
  try {
    await storedGames.readAll();
    const idle = Object.entries(storedGames.entries)
      .filter(([key, record]) => !hasPendingCalls(key) && (isForOwed || isOlder(record, 1)))
      .sort(([, one], [, other]) => one.saveTime.localeCompare(other.saveTime));
    for (const [key] of idle.slice(0, Math.ceil(idle.length / 10))) await storedGames.remove(key);
    return idle.length > 0;
  } catch {
    return false;
  }
}

import dayjs from 'dayjs';
import { BACKGROUND_TASK_QUEUE_TYPE, BACKGROUND_TASK_STORAGE_KEY, OFFLINE_STORAGE_GAME_KEY } from '@/core/AppValues';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { windows } from '@/platform/windows';
import type { BackgroundTask, BackgroundTaskQueue } from './BackgroundTaskService';
import { taskKey } from './gameKeys';
import type { OfflineGameRecord } from './OfflineStorageService';
import { StoredMap } from './StoredMap';

const KEPT_DAYS = 30;

type Records = Record<string, OfflineGameRecord>;
type Queues = Record<string, BackgroundTaskQueue>;

export const newQueue = (queueList: BackgroundTask[] = []): BackgroundTaskQueue => ({
  taskQueueType: BACKGROUND_TASK_QUEUE_TYPE.GAME,
  isProcessing: false,
  queueList,
});

/** The calls were once stored in one list; each game's get a queue of their own, which nothing is added to. */
function queuesOfList(tasks: BackgroundTask[]): Queues {
  const queues: Queues = {};
  for (const task of tasks) {
    if (!task?.isGameRelated || task.gameId === undefined || task.gameType === undefined) continue;
    const key = taskKey(task.gameId, task.gameType);
    queues[key] ??= newQueue();
    queues[key].queueList.push({ ...task, key });
  }
  return queues;
}

const queuesOf = (stored: Queues | BackgroundTask[]): Queues =>
  Array.isArray(stored)
    ? queuesOfList(stored)
    : Object.fromEntries(Object.entries(stored).filter(([, queue]) => queue?.queueList?.length));

const isOlder = (days: number) => {
  const limit = dayjs().subtract(days, 'day');
  return (record?: OfflineGameRecord) => !record?.saveTime || !dayjs(record.saveTime).isAfter(limit);
};

function recordsOf(stored: Records): Records {
  const isExpired = isOlder(KEPT_DAYS);
  return Object.fromEntries(Object.entries(stored).filter(([, record]) => !isExpired(record)));
}

let isSaving = false;
let saving = Promise.resolve();
let isLossTold = false;

/** One write at a time; what changes meanwhile goes with the next. */
function save(): void {
  if (isSaving) return;
  isSaving = true;
  saving = windows.inTurn('offline data', saveAll);
}

async function saveAll(): Promise<void> {
  await upToDate();
  // The calls first: an edit that is stored without its call would never reach the server.
  const findChanged = () => [queues, games].find(({ isChanged }) => isChanged);
  for (let map = findChanged(); map && (await write(map)); map = findChanged());
  isSaving = false;
}

async function write(map: StoredMap<any>): Promise<boolean> {
  try {
    await map.write();
    isLossTold = false;
    return true;
  } catch {
    if (makeRoom()) {
      await games.write().catch(() => {});
      return write(map);
    }
    if (!isLossTold)
      showAlert('', t('screens.game.gameOfflineProcessor.deviceIsFull'), [{ text: t('screens.base.ok') }]);
    isLossTold = true;
    return false;
  }
}

/** Games that nobody has used today, and that the server knows all about, give way: the oldest tenth of them. */
function makeRoom(): boolean {
  const owing = Object.values(queues.entries).flatMap(({ queueList }) => queueList.map(({ key }) => key));
  const isUnused = isOlder(1);
  const idle = Object.entries(games.entries)
    .filter(([key, record]) => isUnused(record) && !owing.includes(`GAME|${key}`))
    .sort(([, one], [, other]) => one.saveTime.localeCompare(other.saveTime));
  games.change(records => {
    for (const [key] of idle.slice(0, Math.ceil(idle.length / 10))) delete records[key];
  });
  return idle.length > 0;
}

/** The games that can be edited without a connection. */
export const games = new StoredMap<OfflineGameRecord>(OFFLINE_STORAGE_GAME_KEY, recordsOf, save);
/** The calls that the server is owed. */
export const queues = new StoredMap<BackgroundTaskQueue>(BACKGROUND_TASK_STORAGE_KEY, queuesOf, save);

/** Resolves when both are as they stand now, whichever window changed them. */
export async function upToDate(): Promise<void> {
  await queues.read();
  await games.read();
}

/** Resolves when every change up to now has been stored, as far as it can be. */
export const saved = (): Promise<void> => saving;

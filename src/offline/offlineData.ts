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

export const now = () => new Date().toISOString();
export const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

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
    : Object.fromEntries(
        Object.entries(stored)
          .filter(([, queue]) => queue?.queueList?.length)
          .map(([key, queue]) => [key, { ...queue, isProcessing: false }]),
      );

const isOlder = ({ saveTime }: OfflineGameRecord, days: number) =>
  !dayjs(saveTime).isAfter(dayjs().subtract(days, 'day'));

const recordsOf = (stored: Records): Records =>
  Object.fromEntries(
    Object.entries(stored).filter(([, record]) => record?.saveTime && record.data && !isOlder(record, KEPT_DAYS)),
  );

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
  let map = findChanged();
  while (map && (await write(map))) map = findChanged();
  if (!map) isLossTold = false;
  isSaving = false;
}

async function write(map: StoredMap<any>): Promise<boolean> {
  try {
    await map.write();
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

/** The oldest tenth of the games gives way that nobody has used today and whose edits the server knows. */
function makeRoom(): boolean {
  const owing = Object.values(queues.entries).flatMap(({ queueList }) => queueList.map(({ key }) => key));
  const idle = Object.entries(games.entries)
    .filter(([, record]) => isOlder(record, 1) && !owing.includes(taskKey(record.data.gameId, record.data.gameType)))
    .sort(([, one], [, other]) => one.saveTime.localeCompare(other.saveTime));
  if (!idle.length) return false;
  games.change(records => {
    for (const [key] of idle.slice(0, Math.ceil(idle.length / 10))) delete records[key];
  });
  return true;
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

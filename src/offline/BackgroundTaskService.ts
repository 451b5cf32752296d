import { CODES } from '@/core/AppConstants';
import { BACKGROUND_TASK_QUEUE_TYPE, BACKGROUND_TASK_STORAGE_KEY } from '@/core/AppValues';
import { ApiService } from '@/core/api/ApiService';
import type { Reply } from '@/core/api/request';
import { SessionValues } from '@/core/session/SessionValues';
import { StorageEngine } from '@/core/storage/StorageEngine';
import { isEqual } from '@/core/utils';
import { type GameId, type GameType, informGamePendingTaskCountChange, taskKey } from './gameKeys';

/** A server call that waits for its turn. Problem reports carry these records, so the field names are fixed. */
export interface BackgroundTask {
  taskType: number;
  taskQueueType: string;
  data: { replayData?: { apiMethod: string; apiUrl: string; jsonData?: Record<string, unknown> } };
  key: string;
  isGameRelated: boolean;
  gameId: GameId;
  gameType: GameType;
  error: any;
  retryCount: number;
  addedTime: string;
}

export interface BackgroundTaskQueue {
  taskQueueType: string;
  isProcessing: boolean;
  queueList: BackgroundTask[];
  lastStartRunTime?: string;
}
type Queues = Record<string, BackgroundTaskQueue>;

const INTERVAL = 5000;
const storage = StorageEngine(BACKGROUND_TASK_STORAGE_KEY);

/** Whether the game of a refused call is gone: the refusal names it itself or in its `data`. */
const isGameGone = (failure: any) => [failure?.code, failure?.data?.code].includes(CODES.GAME_NOT_EXIST);

const isSame = (one: unknown, other: unknown) => String(one) === String(other);
const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

const newQueue = (queueList: BackgroundTask[]): BackgroundTaskQueue => ({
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
    queues[key] ??= newQueue([]);
    queues[key].queueList.push({ ...task, key });
  }
  return queues;
}

/** The calls that the server is owed. They outlive the app and are sent in the background, oldest first. */
class TaskReplay {
  private queues: Queues = {};
  private timer?: ReturnType<typeof setInterval>;
  /** Until the stored calls have been read there is nothing to count or to send. */
  readonly loaded = this.load();

  startProcessing(): void {
    this.timer ??= setInterval(this.replayAll, INTERVAL);
  }

  stopProcessing(): void {
    clearInterval(this.timer);
    this.timer = undefined;
    this.save();
  }

  /** Adds a call behind all others. */
  appendTask(task: Omit<BackgroundTask, 'addedTime'>): void {
    const added = { ...task, addedTime: new Date().toISOString() };
    this.queues[task.taskQueueType] ??= newQueue([]);
    this.queues[task.taskQueueType]!.queueList.push(added);
    this.save();
    informGamePendingTaskCountChange(task.key);
  }

  getPendingTaskByQueueType = (key: string): BackgroundTask[] => copy(this.queues[key]?.queueList ?? []);
  getPendingTaskCountByQueueType = (key: string): number => this.queues[key]?.queueList.length ?? 0;
  isTaskQueueRunning = (key: string): boolean => this.queues[key]?.isProcessing ?? false;
  getCurrentExecutingData = (): Queues => copy(this.queues);
  getCurrentTaskCount = (): number =>
    Object.values(this.queues).reduce((count, { queueList }) => count + queueList.length, 0);

  /** How many calls of a game wait. */
  countOfGame(gameId: GameId, gameType: GameType): number {
    const key = taskKey(gameId, gameType);
    const waiting = (queue?: BackgroundTaskQueue) => queue?.queueList.filter(task => task.key === key).length ?? 0;
    return waiting(this.queues[key]) || waiting(this.queues[BACKGROUND_TASK_QUEUE_TYPE.GAME]);
  }

  /** Removes the call that is shown at a place, unless another one stands there by now. */
  removeTaskByIndex(key: string, index: number, task: BackgroundTask): void {
    const queue = this.queues[key];
    if (!queue?.queueList[index] || !this.compareTask(queue.queueList[index], task)) return;
    queue.queueList.splice(index, 1);
    this.save();
  }

  removeAllTaskOfOneGame(gameId: GameId, gameType: GameType): void {
    for (const queue of Object.values(this.queues)) {
      queue.queueList = queue.queueList.filter(
        task => !isSame(task.gameId, gameId) || !isSame(task.gameType, gameType),
      );
    }
    this.save();
  }

  clearAllTask(): void {
    for (const queue of Object.values(this.queues)) queue.queueList = [];
    this.queues = {};
    this.save();
  }

  compareTask(one?: BackgroundTask, other?: BackgroundTask): boolean {
    const identityOf = ({ key, taskQueueType, taskType, addedTime, gameId, gameType, data }: BackgroundTask) => [
      [key, taskQueueType, taskType, addedTime, gameId, gameType],
      data.replayData,
    ];
    return !!one?.data.replayData && !!other && isEqual(identityOf(one), identityOf(other));
  }

  private async load(): Promise<void> {
    const stored = await storage.load().catch(() => ({}));
    const queues: Queues = Array.isArray(stored) ? queuesOfList(stored) : stored;
    for (const [key, queue] of Object.entries(queues)) {
      if (!queue?.queueList?.length) continue;
      // What was added meanwhile comes after what was there.
      const added = this.queues[key]?.queueList ?? [];
      this.queues[key] = { ...queue, isProcessing: false, queueList: [...queue.queueList, ...added] };
    }
  }

  /** Waits for the stored calls, which an early save would wipe out. */
  private async save(): Promise<void> {
    await this.loaded;
    await storage.save(this.queues).catch(() => {});
  }

  private replayAll = async (): Promise<void> => {
    await this.loaded;
    if (!SessionValues.get('authorization')) return;
    for (const queue of Object.values(this.queues)) {
      if (queue.queueList.length && !queue.isProcessing) this.replay(queue);
    }
  };

  /** Sends a queue's calls in their order. The first that fails holds back the ones behind it until a later pass. */
  private async replay(queue: BackgroundTaskQueue): Promise<void> {
    queue.isProcessing = true;
    queue.lastStartRunTime = new Date().toISOString();
    for (let task = queue.queueList[0]; task && (await this.send(task)); task = queue.queueList[0]) {
      // It may have been removed by hand while it was under way.
      queue.queueList = queue.queueList.filter(waiting => waiting !== task);
      await this.save();
      informGamePendingTaskCountChange(task.key);
    }
    queue.isProcessing = false;
    this.save();
  }

  private async send(task: BackgroundTask): Promise<boolean> {
    const { replayData } = task.data;
    if (!replayData) return true;
    try {
      await ApiService.replayAjaxCall(replayData.apiMethod, replayData.apiUrl, replayData.jsonData);
      return true;
    } catch (failure) {
      if (isGameGone(failure)) return true;
      task.error = failure;
      task.retryCount = (task.retryCount ?? 0) + 1;
      // The sign-in has expired while there was no connection: the next pass goes out with a new one.
      if ((failure as Partial<Reply>)?.status === 403) await ApiService.renewSignIn();
      return false;
    }
  }
}

export const BackgroundTaskService = new TaskReplay();

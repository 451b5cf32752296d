import { BACKGROUND_TASK_STORAGE_KEY, CODES } from '@/core/AppConstants';
import { ApiService } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';
import { StorageEngine } from '@/core/storage/StorageEngine';

/** A server call that waits for its turn. Problem reports carry these records, so the field names are fixed. */
export interface BackgroundTask {
  taskType: number;
  taskQueueType: string;
  data: { replayData?: { apiMethod: string; apiUrl: string; jsonData?: Record<string, unknown> } };
  key: string;
  isGameRelated: boolean;
  gameId: number | string;
  gameType: number | string;
  error: unknown;
  retryCount: number;
  addedTime: string;
}

interface BackgroundTaskQueue {
  taskQueueType: string;
  isProcessing: boolean;
  queueList: BackgroundTask[];
  lastStartRunTime?: string;
}

const INTERVAL = 5000;
const storage = StorageEngine(BACKGROUND_TASK_STORAGE_KEY);

/** Whether the game of a refused call is gone: the refusal names it itself or in its `data`. */
const isGameGone = (failure: any) => [failure?.code, failure?.data?.code].includes(CODES.GAME_NOT_EXIST);

/** The calls that the server is owed. They outlive the app and are sent in the background, oldest first. */
class TaskReplay {
  private queues: Record<string, BackgroundTaskQueue> = {};
  private timer?: ReturnType<typeof setInterval>;
  private readonly loaded = this.load();

  startProcessing(): void {
    this.timer ??= setInterval(this.replayAll, INTERVAL);
  }

  stopProcessing(): void {
    clearInterval(this.timer);
    this.timer = undefined;
    this.save();
  }

  private async load(): Promise<void> {
    const stored: Record<string, BackgroundTaskQueue> = await storage.load().catch(() => ({}));
    for (const [key, queue] of Object.entries(stored)) {
      if (queue?.queueList?.length) this.queues[key] = { ...queue, isProcessing: false };
    }
  }

  /** Waits for the stored calls, which an early save would wipe out. */
  private async save(): Promise<void> {
    await this.loaded;
    await storage.save(this.queues).catch(() => {});
  }

  private replayAll = (): void => {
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
      queue.queueList.shift();
      await this.save();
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
      return false;
    }
  }
}

export const BackgroundTaskService = new TaskReplay();

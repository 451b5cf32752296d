import { CODES } from '@/core/AppConstants';
import { ApiService } from '@/core/api/ApiService';
import { Logger } from '@/core/Logger';
import { isLoggedIn } from '@/core/session/isLoggedIn';
import { SessionValues } from '@/core/session/SessionValues';
import { announceChange } from '@/core/store/freshness';
import { StoreManager } from '@/core/store/StoreManager';
import { isEqual } from '@/core/utils';
import { windows } from '@/platform/windows';
import { type GameId, type GameType, gameKey, isSameGame, type NamedGame, taskKey } from './gameKeys';
import { waitingCallsChanged } from './news';
import type { OfflineGameRecord } from './OfflineStorageService';
import { copy, games, newQueue, now, queues, saved, upToDate } from './offlineData';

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
  /** Who made the edit. Calls of older versions don't say it: they go out for whoever is signed in. */
  userId?: string;
}

export interface BackgroundTaskQueue {
  taskQueueType: string;
  isProcessing: boolean;
  queueList: BackgroundTask[];
  lastStartRunTime?: string;
}

type Queues = Record<string, BackgroundTaskQueue>;
type IsMeant = (task: BackgroundTask) => boolean;

const INTERVAL = 5000;

const tasksOf = (all: Queues) => Object.values(all).flatMap(({ queueList }) => queueList);

/** Whether the game of a refused call is gone: the refusal names it itself or in its `data`. */
const isGameGone = (failure: any) => [failure?.code, failure?.data?.code].includes(CODES.GAME_NOT_EXIST);

const isFinalScore: IsMeant = ({ data }) => !!data?.replayData?.apiUrl.endsWith('games/savescore');

/** The calls that the server is owed. They outlive the app and are sent in the background, oldest first. */
class TaskReplay {
  private timer?: ReturnType<typeof setInterval>;
  private isReplaying = false;
  /** How many calls of each game the pages know of, and whether the signed-in member has made one of them. */
  private told: Record<string, NamedGame & { count: number; isOwn: boolean }> = {};

  startProcessing(): void {
    this.timer ??= setInterval(this.replayAll, INTERVAL);
  }

  stopProcessing(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  /** Adds a call behind all others. */
  appendTask(task: Omit<BackgroundTask, 'addedTime' | 'userId'>): void {
    const added = { ...task, addedTime: now(), userId: SessionValues.get('userId') };
    queues.change(all => {
      all[task.taskQueueType] ??= newQueue();
      all[task.taskQueueType]!.queueList.push({ ...added });
    });
    this.tellCounts();
  }

  getPendingTaskByQueueType = (key: string): BackgroundTask[] => copy(queues.entries[key]?.queueList ?? []);
  isTaskQueueRunning = (key: string): boolean => queues.entries[key]?.isProcessing ?? false;
  getCurrentExecutingData = (): Queues => copy(queues.entries);
  getCurrentTaskCount = (): number => tasksOf(queues.entries).length;

  /** How many calls of a game wait. */
  countOfGame(gameId: GameId, gameType: GameType): number {
    const key = taskKey(gameId, gameType);
    return tasksOf(queues.entries).filter(task => task.key === key).length;
  }

  /** Whether a call waits for another member than the one who is signed in: nobody's edits go out under another name. */
  isOfAnother = ({ userId }: { userId?: string }): boolean =>
    userId !== undefined && String(userId) !== String(SessionValues.get('userId'));

  /** Gives up the call that is shown at a place, unless another one stands there by now. */
  removeTaskByIndex(key: string, index: number, task: BackgroundTask): void {
    if (this.compareTask(queues.entries[key]?.queueList[index], task)) {
      this.giveUp(waiting => this.compareTask(waiting, task));
    }
  }

  removeAllTaskOfOneGame(gameId: GameId, gameType: GameType): void {
    this.giveUp(task => isSameGame(task, { gameId, gameType }));
  }

  clearAllTask(): void {
    this.giveUp(() => true);
  }

  compareTask(one?: BackgroundTask, other?: BackgroundTask): boolean {
    const identityOf = ({ key, taskQueueType, taskType, addedTime, gameId, gameType, data }: BackgroundTask) => [
      [key, taskQueueType, taskType, addedTime, gameId, gameType],
      data?.replayData,
    ];
    return !!one && !!other && isEqual(identityOf(one), identityOf(other));
  }

  private remove(isMeant: IsMeant): void {
    queues.change(all => {
      for (const queue of Object.values(all)) queue.queueList = queue.queueList.filter(task => !isMeant(task));
    });
    this.tellCounts();
  }

  /** The games still show what is given up here, until they have been loaded again. */
  private giveUp(isMeant: IsMeant): void {
    for (const task of tasksOf(queues.entries).filter(isMeant)) this.noteInGame(task, { needsReload: true });
    this.remove(isMeant);
  }

  private noteInGame({ gameId, gameType }: BackgroundTask, fields: Partial<OfflineGameRecord>): void {
    const key = gameKey(gameId, gameType);
    games.change(records => {
      if (records[key]) records[key] = { ...records[key], ...fields };
    });
  }

  /** Lets the pages of a game know that more or fewer of its calls wait now, whichever window has seen to it. */
  private tellCounts(): void {
    const before = this.told;
    this.told = {};
    for (const task of tasksOf(queues.entries)) {
      const { gameId, gameType } = task;
      const key = gameKey(gameId, gameType);
      const { count, isOwn } = this.told[key] ?? { count: 0, isOwn: false };
      this.told[key] = { gameId, gameType, count: count + 1, isOwn: isOwn || !this.isOfAnother(task) };
    }
    for (const [key, { gameId, gameType }] of Object.entries({ ...before, ...this.told })) {
      const [countBefore, count] = [before[key]?.count ?? 0, this.told[key]?.count ?? 0];
      if (count === countBefore) continue;
      StoreManager.getStore().dispatch(waitingCallsChanged({ gameId, gameType }));
      // Once the server has heard of the member's last edit, pages show what came of it.
      if (count < countBefore && !this.told[key]?.isOwn) announceChange();
    }
  }

  private replayAll = async (): Promise<void> => {
    if (this.isReplaying) return;
    this.isReplaying = true;
    await windows.unlessBusy('offline replay', this.replay).catch(Logger.throw);
    this.isReplaying = false;
  };

  /** A refused call holds back the others of its game until the next pass. */
  private replay = async (): Promise<void> => {
    const held = new Set<string>();
    let task = await this.findDue(held);
    if (!task) return;
    this.mark({ isProcessing: true, lastStartRunTime: now() });
    while (task && (await this.send(task, held))) task = await this.findDue(held);
    this.mark({ isProcessing: false });
    await saved();
  };

  private mark(fields: Partial<BackgroundTaskQueue>): void {
    queues.change(all => {
      for (const queue of Object.values(all)) Object.assign(queue, fields);
    });
  }

  private async findDue(held: Set<string>): Promise<BackgroundTask | undefined> {
    await saved();
    await upToDate();
    this.tellCounts();
    if (!SessionValues.get('authorization') || !isLoggedIn(SessionValues.get('userId'))) return undefined;
    return tasksOf(queues.entries).find(task => !held.has(task.key) && !this.isOfAnother(task));
  }

  /** Whether it makes sense to go on with other games. */
  private async send(task: BackgroundTask, held: Set<string>): Promise<boolean> {
    const { replayData } = task.data ?? {};
    try {
      if (replayData) await ApiService.replayAjaxCall(replayData.apiMethod, replayData.apiUrl, replayData.jsonData);
    } catch (failure: any) {
      if (!isGameGone(failure)) {
        this.noteFailure(task, failure);
        held.add(task.key);
        // The sign-in has expired while there was no connection: the call goes out again with a new one.
        if (failure?.status === 403) return ApiService.renewSignIn();
        const isUnreachable = failure?.status === null;
        return !isUnreachable;
      }
    }
    // What the server was asked before now knows nothing of it.
    this.noteInGame(task, { saveTime: now() });
    // A final score tells everything anew: an older one of somebody else, sent later, would undo it.
    const isOutdated: IsMeant = other =>
      isFinalScore(task) && isFinalScore(other) && other.key === task.key && other.addedTime < task.addedTime;
    this.remove(other => this.compareTask(other, task) || isOutdated(other));
    return true;
  }

  private noteFailure(task: BackgroundTask, error: unknown): void {
    queues.change(all => {
      const waiting = tasksOf(all).find(one => this.compareTask(one, task));
      if (waiting) Object.assign(waiting, { error, retryCount: (waiting.retryCount ?? 0) + 1 });
    });
  }
}

export const BackgroundTaskService = new TaskReplay();

import type { GameId, GameType } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** A pending call. Problem reports contain these records, so the field names must not change. */
export interface BackgroundTask {
  taskType: number;
  taskQueueType: string;
  data: {
    replayData?: { apiMethod: string; apiUrl: string; jsonData?: Record<string, unknown> };
    /** The user's changes, if the call contains other fields than these. */
    edits?: Record<string, unknown>;
    /** The scores before these points were counted: see `edits/latePoints.ts`. */
    scoresBefore?: number[][];
    /** The game's result before these late points were added, if it followed from the score. */
    resultBefore?: GameEditScoreVm['gameResult'];
  };
  key: string;
  isGameRelated: boolean;
  gameId: GameId;
  gameType: GameType;
  error: any;
  retryCount: number;
  addedTime: string;
  /** The member who made the edit. Calls of older versions lack it, and are sent for any member who is signed in. */
  userId?: string;
  /** The queue into which an older version of the app has put this game's calls. New calls of the game join them. */
  queueKey?: string;
}

export interface BackgroundTaskQueue {
  taskQueueType: string;
  isProcessing: boolean;
  queueList: BackgroundTask[];
  lastStartRunTime?: string;
}

/** A game on this device. Problem reports contain these records, so the field names must not change. */
export interface OfflineGameRecord {
  saveTime: string;
  fetchFromServerTime: string;
  pendingTaskCount: number;
  data: GameEditScoreVm;
  /** The member who loaded the game. The rights in `data` are this member's. Records of older versions lack it. */
  userId?: string;
  /** An edit was dropped, but the game still shows it. */
  needsReload?: boolean;
  /** The server may already have a pending edit, because it is being sent now, or because the reply was lost. */
  isInDoubt?: boolean;
}

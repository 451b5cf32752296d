import type { GameId, GameType } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** A server call that waits for its turn. Problem reports carry these records, so the field names are fixed. */
export interface BackgroundTask {
  taskType: number;
  taskQueueType: string;
  data: {
    replayData?: { apiMethod: string; apiUrl: string; jsonData?: Record<string, unknown> };
    /** What the person has changed, where the call says more than that. */
    edits?: Record<string, unknown>;
    /** How the game stood when points were counted, for `edits/latePoints.ts`. */
    scoresBefore?: number[][];
    /** The result that the scores alone had made before these points arrived late. */
    resultBefore?: GameEditScoreVm['gameResult'];
  };
  key: string;
  isGameRelated: boolean;
  gameId: GameId;
  gameType: GameType;
  error: any;
  retryCount: number;
  addedTime: string;
  /** Who made the edit. Calls of older versions don't say it: they go out for whoever is signed in. */
  userId?: string;
  /** Where an older version had it wait. */
  queueKey?: string;
}

export interface BackgroundTaskQueue {
  taskQueueType: string;
  isProcessing: boolean;
  queueList: BackgroundTask[];
  lastStartRunTime?: string;
}

/** A game on this device. Problem reports carry these records, so the field names are fixed. */
export interface OfflineGameRecord {
  saveTime: string;
  fetchFromServerTime: string;
  pendingTaskCount: number;
  data: GameEditScoreVm;
  /** Who loaded the game: what they may do with it counts for them alone. Records of older versions don't say it. */
  userId?: string;
  /** An edit was given up, and the game still shows it. */
  needsReload?: boolean;
  /** The server may have heard of an edit that waits: its answer is under way in one of the windows, or was lost. */
  isInDoubt?: boolean;
}

import { endpoint, post } from '@/core/api/endpoint';
import { BackgroundTaskService } from './BackgroundTaskService';
import type { GameId, GameType } from './gameKeys';
import { OfflineStorageService } from './OfflineStorageService';

/** Reports the stored game and all pending calls, so that an administrator can find out why the calls fail. */
export const reportProblem = endpoint((gameId: GameId, gameType: GameType, schoolId: unknown) =>
  post('/v3/me/reportofflineproblem', {
    entityId: String(gameId),
    entityType: gameType,
    vmData: JSON.stringify(OfflineStorageService.getGame(gameId, gameType)),
    pendingTaskData: JSON.stringify(BackgroundTaskService.getCurrentExecutingData()),
    schoolId,
  }),
);

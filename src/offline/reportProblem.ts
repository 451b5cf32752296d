import { endpoint, post } from '@/core/api/endpoint';
import { BackgroundTaskService } from './BackgroundTaskService';
import type { GameId, GameType } from './gameKeys';
import { OfflineStorageService } from './OfflineStorageService';

/** Sends the game as it stands here and every waiting call to those who can find out why they don't get through. */
export const reportProblem = endpoint((gameId: GameId, gameType: GameType, schoolId: unknown) =>
  post('/v3/me/reportofflineproblem', {
    entityId: String(gameId),
    entityType: gameType,
    vmData: JSON.stringify(OfflineStorageService.getGame(gameId, gameType)),
    pendingTaskData: JSON.stringify(BackgroundTaskService.getCurrentExecutingData()),
    schoolId,
  }),
);

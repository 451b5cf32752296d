import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { BackgroundTaskService } from './BackgroundTaskService';
import type { GameId, GameType } from './gameKeys';
import { OfflineStorageService } from './OfflineStorageService';

/** Sends the game as it stands here and every waiting call to those who can find out why they don't get through. */
export const reportProblem = (
  gameId: GameId,
  gameType: GameType,
  schoolId: unknown,
  onSuccess: OnSuccess,
  onFailure: OnFailure,
) => {
  const report = {
    entityId: String(gameId),
    entityType: gameType,
    vmData: JSON.stringify(OfflineStorageService.getGame(gameId, gameType)),
    pendingTaskData: JSON.stringify(BackgroundTaskService.getCurrentExecutingData()),
    schoolId,
  };
  ApiService.post('/v3/me/reportofflineproblem', report, onSuccess, onFailure);
};

import { ApiService } from '@/core/api/ApiService';
import type { BackgroundTask } from './BackgroundTaskService';
import { requestOver } from './edits/edits';
import { gameEntity } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';

/** A game's own endpoint, which needs no school. */
export const EDIT_VIEW_PATH = '/v3/views/mobile/games/editgamescore';

/**
 * Sends a waiting edit, and says how its game stands after it, if the server does. What the person has left alone goes
 * out as the server has it at that moment.
 */
export async function sendEdit({ gameId, gameType, data }: BackgroundTask): Promise<GameEditScoreVm | undefined> {
  const { replayData, edits } = data ?? {};
  if (!replayData) return undefined;
  const { apiMethod, apiUrl } = replayData;
  let { jsonData } = replayData;
  if (edits) {
    const newest = await ApiService.replayAjaxCall('post', EDIT_VIEW_PATH, gameEntity(gameId, gameType));
    if (newest?.editGameScoreVm) jsonData = requestOver(apiUrl, newest.editGameScoreVm, edits);
  }
  const answer = await ApiService.replayAjaxCall(apiMethod, apiUrl, jsonData);
  const game = answer?.gameEditScoreVm ?? answer;
  return game?.team1Id === undefined ? undefined : game;
}

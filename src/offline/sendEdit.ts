import { ApiService } from '@/core/api/ApiService';
import { isUnderWay } from './edits/clock';
import { requestOver } from './edits/edits';
import { gameEntity, type NamedGame } from './gameKeys';
import type { GameEditScoreVm } from './gameRecord';
import type { BackgroundTask } from './storedRecords';

/** A game's own endpoint, which needs no school. */
export const EDIT_VIEW_PATH = '/v3/views/mobile/games/editgamescore';

export async function newestGame({ gameId, gameType }: NamedGame): Promise<GameEditScoreVm | undefined> {
  const view = await ApiService.replayAjaxCall('post', EDIT_VIEW_PATH, gameEntity(gameId, gameType));
  return view?.editGameScoreVm;
}

/**
 * Sends a waiting edit, and says how its game stands after it, if the server does. What the person has left alone goes
 * out as the server has it at that moment.
 */
export async function sendEdit(task: BackgroundTask): Promise<GameEditScoreVm | undefined> {
  const { replayData, edits } = task.data ?? {};
  if (!replayData) return undefined;
  const { apiMethod, apiUrl } = replayData;
  let { jsonData } = replayData;
  if (edits) {
    const newest = await newestGame(task);
    // A time-out was taken elsewhere, so this device's clock was wrong.
    if (newest && edits.isByClock && isUnderWay(newest)) return newest;
    if (newest) jsonData = requestOver(apiUrl, newest, edits);
  }
  const answer = await ApiService.replayAjaxCall(apiMethod, apiUrl, jsonData);
  const game = answer?.gameEditScoreVm ?? answer;
  return game?.team1Id === undefined ? undefined : game;
}

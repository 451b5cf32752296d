import { ApiService } from '@/core/api/ApiService';
import { isClockRunning } from './edits/clock';
import { buildRequest, type EditName, editNameOf } from './edits/edits';
import { findsResult, isResultSettled } from './edits/latePoints';
import { type GameRef, gameEntity } from './gameKeys';
import { type GameEditScoreVm, periodIndexOf, periodsOf } from './gameRecord';
import type { BackgroundTask } from './storedRecords';

/** A game's own endpoint, which needs no school. */
export const EDIT_VIEW_PATH = '/v3/views/mobile/games/editgamescore';

export async function fetchNewestGame({ gameId, gameType }: GameRef): Promise<GameEditScoreVm | undefined> {
  const view = await ApiService.replayAjaxCall('post', EDIT_VIEW_PATH, gameEntity(gameId, gameType));
  return view?.editGameScoreVm;
}

/** Edits that the server refuses where they name no period. */
const NAMES_PERIOD: EditName[] = ['changecurrentperiod', 'changeperiodtimelength'];

/**
 * Sends a waiting edit, and says how its game stands after it, if the server does. What the person has left alone goes
 * out as the server has it at that moment, and so does the id of an overtime that was new on this device.
 */
export async function sendEdit(task: BackgroundTask): Promise<GameEditScoreVm | undefined> {
  const { replayData, edits } = task.data ?? {};
  if (!replayData) return undefined;
  const { apiMethod, apiUrl } = replayData;
  let { jsonData } = replayData;
  const periodId = Number(jsonData?.currentPeriodId);
  const newest = edits || periodId < 0 || findsResult(task) ? await fetchNewestGame(task) : undefined;
  if (isResultSettled(task, newest)) return newest;
  if (newest) {
    // A time-out was taken elsewhere, so this device's clock was wrong.
    if (edits?.isByClock && isClockRunning(newest)) return newest;
    if (edits) jsonData = buildRequest(apiUrl, newest, edits);
    if (periodId < 0) {
      const currentPeriodId = periodsOf(newest)[periodIndexOf(newest, periodId)]?.periodId ?? 0;
      // An overtime that is gone is neither begun nor made longer.
      if (!currentPeriodId && NAMES_PERIOD.includes(editNameOf(apiUrl))) return newest;
      jsonData = { ...jsonData, currentPeriodId };
    }
  }
  const answer = await ApiService.replayAjaxCall(apiMethod, apiUrl, jsonData);
  const game = answer?.gameEditScoreVm ?? answer;
  return game?.team1Id === undefined ? undefined : game;
}

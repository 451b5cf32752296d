import { ApiService } from '@/core/api/ApiService';
import type { Reply } from '@/core/api/request';
import { SessionValues } from '@/core/session/SessionValues';
import { isClockRunning } from './edits/clock';
import { buildRequest, type EditName, editNameOf } from './edits/edits';
import { isResultCall, isResultSettled } from './edits/latePoints';
import { type GameRef, gameEntity } from './gameKeys';
import { type GameEditScoreVm, periodIndexOf, periodsOf } from './gameRecord';
import type { BackgroundTask } from './storedRecords';

/** The endpoint that returns a game without asking for its school. */
export const EDIT_VIEW_PATH = '/v3/views/mobile/games/editgamescore';

const NO_CONNECTION: Reply = { ok: false, status: null, problem: 'NETWORK_ERROR', data: null };

/**
 * Loads the server's newest game, before a pending edit of the game is sent. If the user signs out meanwhile, this
 * fails as if there were no connection, and the edit stays pending. Otherwise the edit would be sent in the next user's
 * name.
 */
export async function fetchNewestGame({ gameId, gameType }: GameRef): Promise<GameEditScoreVm | undefined> {
  const session = SessionValues.get('number');
  const view = await ApiService.replayAjaxCall('post', EDIT_VIEW_PATH, gameEntity(gameId, gameType));
  if (session !== SessionValues.get('number')) throw NO_CONNECTION;
  return view?.editGameScoreVm;
}

/** The server refuses these edits if they don't name a period. */
const NEEDS_PERIOD: EditName[] = ['changecurrentperiod', 'changeperiodtimelength'];

/**
 * Sends a pending edit, and returns the game if the reply contains it. The fields that the user hasn't changed are
 * filled in from the server's newest game. So is the ID of an overtime that was added on this device. If the newest
 * game shows that the edit is no longer needed, nothing is sent.
 */
export async function sendEdit(task: BackgroundTask): Promise<GameEditScoreVm | undefined> {
  const { replayData, edits } = task.data ?? {};
  if (!replayData) return undefined;
  const { apiMethod, apiUrl } = replayData;
  let { jsonData } = replayData;
  const periodId = Number(jsonData?.currentPeriodId);
  const isNewOvertime = periodId < 0;
  const newest = edits || isNewOvertime || isResultCall(task) ? await fetchNewestGame(task) : undefined;
  if (isResultSettled(task, newest)) return newest;
  if (newest) {
    // On this device, the period's time was over. But on the server the clock still runs, because somebody has stopped
    // it for a while on another device.
    if (edits?.isByClock && isClockRunning(newest)) return newest;
    if (edits) jsonData = buildRequest(apiUrl, newest, edits);
    if (isNewOvertime) {
      const currentPeriodId = periodsOf(newest)[periodIndexOf(newest, periodId)]?.periodId ?? 0;
      // Somebody has removed the overtime, so there is nothing to start or to make longer.
      if (!currentPeriodId && NEEDS_PERIOD.includes(editNameOf(apiUrl))) return newest;
      jsonData = { ...jsonData, currentPeriodId };
    }
  }
  const answer = await ApiService.replayAjaxCall(apiMethod, apiUrl, jsonData);
  const game = answer?.gameEditScoreVm ?? answer;
  return game?.team1Id === undefined ? undefined : game;
}

import { BACKGROUND_TASK_QUEUE_TYPE, BACKGROUND_TASK_TYPE } from '@/core/AppValues';
import type { ApiError } from '@/core/api/ApiError';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { Logger } from '@/core/Logger';
import { type TextKey, t } from '@/i18n';
import { BackgroundTaskService } from './BackgroundTaskService';
import { type GameId, type GameType, taskKey } from './gameKeys';
import { countOf, type GameEditScoreVm, mayEdit, type Side, sideOf } from './gameRecord';
import { OfflineStorageService } from './OfflineStorageService';
import { now, upToDate } from './offlineData';

const TEXTS = 'screens.game.gameOfflineProcessor';

/** Why an edit is not made; its text is for the person who tried. */
export class Refusal extends Error {}

export const refuse = (key: TextKey, values?: Record<string, string>): never => {
  throw new Refusal(t(key, values));
};
export const invalid = (para: string) => refuse(`${TEXTS}.invalidParameter`, { para });
const denied = (method: string) => refuse(`${TEXTS}.accessViolation`, { method });

export function requireAdmin({ isSportAdmin }: GameEditScoreVm, method: string): void {
  if (!isSportAdmin) denied(method);
}
export function requireEditor(game: GameEditScoreVm, method: string): void {
  if (!mayEdit(game)) denied(method);
}
export function requireClock({ enableMemberPlayedTime }: GameEditScoreVm): void {
  if (!enableMemberPlayedTime) refuse(`${TEXTS}.gameTimeNotEnabled`);
}
export const requireSide = (game: GameEditScoreVm, teamId: unknown): Side => sideOf(game, teamId) ?? invalid('Team Id');

export type GameRequest = Record<string, unknown> & { gameId: GameId; gameType: GameType };

/** Changes the game that it is given, and says what the screen hears; whatever it refuses, it throws. */
export type GameChange<Request, Answer> = (game: GameEditScoreVm, request: Request) => Answer;

/**
 * Makes an edit on this device at once and owes it to the server. A refused edit changes nothing. Edits follow each
 * other in the order they were made.
 */
export async function editGame<Request extends GameRequest, Answer>(
  path: string,
  request: Request,
  change: GameChange<Request, Answer>,
  onSuccess?: OnSuccess<Answer>,
  onFailure?: OnFailure,
): Promise<void> {
  const { gameId, gameType } = request;
  await upToDate(request);
  let answer: Answer;
  try {
    answer = OfflineStorageService.editGame(gameId, gameType, record => {
      if (!record?.data || !record.fetchFromServerTime) return refuse(`${TEXTS}.noOfflineData`);
      const game = record.data;
      const isGame = countOf(gameId) !== 0 && countOf(gameId) === countOf(game.gameId);
      if (!isGame || countOf(gameType) !== countOf(game.gameType)) invalid('Game Id');
      return change(game, request);
    });
  } catch (failure: any) {
    if (!(failure instanceof Refusal)) Logger.throw(failure);
    onFailure?.({ message: failure.message } as ApiError);
    return;
  }
  BackgroundTaskService.appendTask({
    taskType: BACKGROUND_TASK_TYPE.API_CALL,
    taskQueueType: BACKGROUND_TASK_QUEUE_TYPE.GAME,
    data: { replayData: { apiMethod: 'post', apiUrl: path, jsonData: request } },
    key: taskKey(gameId, gameType),
    isGameRelated: true,
    gameId,
    gameType,
    error: null,
    retryCount: 0,
  });
  onSuccess?.(answer);
}

/** Where a view's reply keeps the game, and how a game on this device looks as such a reply, unless it lacks something. */
export interface GameView<View> {
  gameOf: (view: View) => GameEditScoreVm | undefined;
  viewOf: (game: GameEditScoreVm) => View | undefined;
}

/**
 * For a call that is made now: keeps the game of the server's reply on this device, and passes the reply on, or the game
 * as it stands here where the server has yet to hear of edits.
 */
export function keepingGame<View>(
  gameId: GameId,
  gameType: GameType,
  { gameOf, viewOf }: Pick<GameView<View>, 'gameOf'> & Partial<GameView<View>>,
  onSuccess: OnSuccess<View>,
): OnSuccess<View> {
  const askedOn = now();
  // Until the server answers, this device has found out what it has itself.
  void upToDate({ gameId, gameType });
  return reply => {
    const game = gameOf(reply);
    const isBehind = game && OfflineStorageService.saveGame(gameId, gameType, game, askedOn);
    const stored = isBehind && viewOf?.(OfflineStorageService.getGame(gameId, gameType)!.data);
    onSuccess(stored || reply);
  };
}

/** Shows the game as it stands on this device; one that isn't here, or shows an edit that was given up, comes from the server. */
export async function loadGame<View>(
  gameId: GameId,
  gameType: GameType,
  view: GameView<View>,
  fetch: (onSuccess: OnSuccess<View>, onFailure: OnFailure) => void,
  onSuccess: OnSuccess<View>,
  onFailure: OnFailure,
): Promise<void> {
  await upToDate({ gameId, gameType });
  const record = OfflineStorageService.getOwnGame(gameId, gameType);
  const stored = record && view.viewOf(record.data);
  if (stored && !record.needsReload) onSuccess(stored);
  else fetch(keepingGame(gameId, gameType, view, onSuccess), stored ? () => onSuccess(stored) : onFailure);
}

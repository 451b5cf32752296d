import dayjs from 'dayjs';
import { serverTime } from '@/core/api/serverTime';
import { isNumeric } from '@/core/utils';
import {
  type GameEditScoreVm,
  GameResult,
  type PeriodDetail,
  parseCount,
  parseScore,
  periodIndexOf,
  periodsOf,
  GamePlayingState as State,
} from '../gameRecord';
import { refuseInvalid, requireAdmin, requireClock } from './refusals';

export const RESTART = -1;

/** What a press on start, pause or end makes of the state that the sheet has shown. */
const NEXT: Record<number, number> = {
  [State.NOT_STARTED]: State.PLAYING,
  [State.PLAYING]: State.PAUSED,
  [State.PAUSED]: State.RESUMED,
  [State.RESUMED]: State.PAUSED,
  [State.ENDED]: State.ENDED,
};

export const isRunning = (state?: number) => state === State.PLAYING || state === State.RESUMED;

/** A restart leaves the old result as it is, which says nothing while the clock is under way. */
export const hasResult = (game: GameEditScoreVm): boolean =>
  Object.values<number>(GameResult).includes(Number(game.gameResult)) && !isClockRunning(game);

/**
 * Whether a game has been decided, or its clock has come to the end. During a time-out the result may be an old one,
 * because the server keeps it when a game is restarted.
 */
export const isFinished = (game: GameEditScoreVm): boolean =>
  game.currentGameActions === State.ENDED || (hasResult(game) && game.currentGameActions !== State.PAUSED);

/** Whether a game is being played, by its clock or, where nobody uses that, by its score. */
export const isInProgress = (game: GameEditScoreVm): boolean =>
  !isFinished(game) &&
  (!!game.currentGameActions || parseScore(game.team1Score) > 0 || parseScore(game.team2Score) > 0);

/** An action's time as the server takes it: the device's local one. */
export const actionTime = () => dayjs(serverTime()).format('YYYY-MM-DD HH:mm:ss.SSS');

/** Whole seconds. Two devices' clocks differ a little: what another one has just started is not yet to come. */
const secondsBetween = (from = '', to = ''): number => Math.max(Math.floor(dayjs(to).diff(dayjs(from)) / 1000) || 0, 0);

/** How long the current period has been played. */
export function playedSeconds(game: GameEditScoreVm, at = actionTime()): number {
  const { passedPlayedTime = 0, lastStartTime, currentGameActions } = game;
  return passedPlayedTime + (isRunning(currentGameActions) ? secondsBetween(lastStartTime, at) : 0);
}

/** In seconds; nothing where a period has no end. */
export function periodLength(game: GameEditScoreVm, period?: PeriodDetail): number | undefined {
  const own = Number(period?.periodTimeLength);
  const length = own > 0 ? own : game.defaultPeriodTimeLength;
  return isNumeric(length) && Number(length) > 0 ? Number(length) : undefined;
}

/** Whether the clock runs and the period has time left. */
export function isClockRunning(game: GameEditScoreVm): boolean {
  const length = periodLength(game, periodsOf(game)[periodIndexOf(game, game.currentPeriodId)]);
  return isRunning(game.currentGameActions) && (length === undefined || playedSeconds(game) < length);
}

export interface PlayingStateChange {
  /** The state that the sheet has shown, `ENDED` to end the game, `RESTART` to begin it anew. */
  actions: number;
  doActionTime: string;
  currentPeriodId?: number;
  /** Nobody has pressed pause: the clock has come to the period's end. Only this device knows the mark. */
  isByClock?: boolean;
}

export function stateCallOf(_game: GameEditScoreVm, request: PlayingStateChange): PlayingStateChange {
  const { isByClock, ...call } = request;
  return isByClock ? call : request;
}

export function changePlayingState(game: GameEditScoreVm, request: PlayingStateChange) {
  const { actions, doActionTime, currentPeriodId } = request;
  if (actions < RESTART || actions > State.ENDED) refuseInvalid('Actions');
  requireClock(game);
  requireAdmin(game, 'GameApi.ChangeGamePlayingState');
  const state = game.currentGameActions ?? State.NOT_STARTED;
  const next = NEXT[actions];
  // Somebody else has begun the next period since: a pause of the one before means nothing to it. A game whose current
  // overtime was removed has no other period.
  const current = periodIndexOf(game, game.currentPeriodId);
  const isOfAnotherPeriod = !!currentPeriodId && current >= 0 && periodIndexOf(game, currentPeriodId) !== current;
  if (state === State.ENDED) {
    if (actions === RESTART) {
      Object.assign(game, {
        currentGameActions: State.NOT_STARTED,
        currentPlayedTime: 0,
        passedPlayedTime: 0,
        lastStartTime: '',
        gameResult: undefined,
      });
    }
  } else if (next !== undefined && next !== state && !(next === State.PAUSED && isOfAnotherPeriod)) {
    if (isRunning(state) && !isRunning(next)) game.passedPlayedTime = playedSeconds(game, doActionTime);
    if (next === State.PLAYING) game.currentPlayedTime = 0;
    if (isRunning(next)) game.lastStartTime = doActionTime;
    game.currentGameActions = next;
  }
  game.vmGeneratedTime = dayjs(doActionTime).toISOString();
  return game;
}

/** The number of a record that tells of another period. */
export const CHANGE_PERIOD = 3;

/** The history itself is the server's; the app only remembers which period was chosen. */
export function logActivity(game: GameEditScoreVm, { action, data }: { action: number; data?: string }): object {
  requireAdmin(game, 'GameApi.LogGameLiveActivityHistory');
  if (action === CHANGE_PERIOD) game._currentPeriodIndex = JSON.parse(data ?? '{}').newValue;
  return {};
}

/** How many periods each team has won. */
export function wonPeriods(periods: PeriodDetail[]): [number, number] {
  const leads = periods.map(({ team1Score, team2Score }) => parseScore(team1Score) - parseScore(team2Score));
  return [leads.filter(lead => lead > 0).length, leads.filter(lead => lead < 0).length];
}

/** In a game decided by periods the score says how many each team has won. */
function countWonPeriods(game: GameEditScoreVm): void {
  const periods = periodsOf(game);
  if (!game.isBestOfX || !periods.length) return;
  const [won1, won2] = wonPeriods(periods);
  if (won1 === parseScore(game.team1Score) && won2 === parseScore(game.team2Score)) return;
  game.team1Score = won1;
  game.team2Score = won2;
}

export function updateScoreWhenPeriodChanges(game: GameEditScoreVm): GameEditScoreVm {
  requireAdmin(game, 'GameApi.UpdateBestOfXGameScoreWhenPeriodChange');
  countWonPeriods(game);
  return game;
}

export function calcGameResult(game: GameEditScoreVm): GameEditScoreVm {
  requireAdmin(game, 'GameApi.LiveScoreSheetCalcGameResult');
  countWonPeriods(game);
  for (const score of ['team1Score', 'team2Score'] as const) if (!isNumeric(game[score])) game[score] = '0';
  const lead = Number(game.team1Score) - Number(game.team2Score);
  game.gameResult = lead > 0 ? GameResult.TEAM1_WON : lead < 0 ? GameResult.TEAM2_WON : GameResult.TIE;
  return game;
}

interface PeriodChange {
  currentPeriodId: number;
  periodTimeLength: number;
  doActionTime: string;
}

export function changePeriodLength(game: GameEditScoreVm, { currentPeriodId, periodTimeLength }: PeriodChange) {
  if (!parseCount(currentPeriodId)) refuseInvalid('CurrentPeriodId');
  if (!parseCount(periodTimeLength)) refuseInvalid('PeriodTimeLength');
  requireAdmin(game, 'GameApi.UpdatePeriodSetting');
  const period = periodsOf(game)[periodIndexOf(game, currentPeriodId)];
  if (period) period.periodTimeLength = periodTimeLength;
  return game;
}

/** The clock of the new period begins at 0; a running one runs on. */
export function changePeriod(game: GameEditScoreVm, { currentPeriodId, doActionTime }: PeriodChange) {
  if (!parseCount(currentPeriodId)) refuseInvalid('CurrentPeriodId');
  requireAdmin(game, 'GameApi.ChangePeriod');
  if (game.currentPeriodId !== currentPeriodId) {
    Object.assign(game, { currentPeriodId, passedPlayedTime: 0, lastStartTime: doActionTime });
  }
  return game;
}

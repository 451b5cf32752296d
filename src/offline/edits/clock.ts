import dayjs from 'dayjs';
import { serverTime } from '@/core/api/serverTime';
import { isNumeric } from '@/core/utils';
import {
  type GameEditScoreVm,
  GameResult,
  hasScore,
  type PeriodDetail,
  parseCount,
  parseScore,
  periodIndexOf,
  periodsOf,
  GamePlayingState as State,
} from '../gameRecord';
import { refuseInvalid, requireAdmin, requireClock } from './refusals';

export const RESTART = -1;

/** The state that follows when the user presses start, pause or end, by the state that the sheet has shown. */
const NEXT: Record<number, number> = {
  [State.NOT_STARTED]: State.PLAYING,
  [State.PLAYING]: State.PAUSED,
  [State.PAUSED]: State.RESUMED,
  [State.RESUMED]: State.PAUSED,
  [State.ENDED]: State.ENDED,
};

export const isRunning = (state?: number) => state === State.PLAYING || state === State.RESUMED;

/** Whether a game has a valid result. While the clock runs, the result is an old one, from before a restart. */
export const hasResult = (game: GameEditScoreVm): boolean =>
  Object.values<number>(GameResult).includes(Number(game.gameResult)) && !isClockRunning(game);

/**
 * Whether a game has a result, or its clock has ended. A result doesn't count during a time-out, because it may be an
 * old one: some servers keep the result of a restarted game.
 */
export const isFinished = (game: GameEditScoreVm): boolean =>
  game.currentGameActions === State.ENDED || (hasResult(game) && game.currentGameActions !== State.PAUSED);

/** Whether a game is being played. If nobody uses its clock, a score above 0 shows that it has started. */
export const isInProgress = (game: GameEditScoreVm): boolean =>
  !isFinished(game) && (!!game.currentGameActions || hasScore(game));

/** The server's current time, as actions contain it: in this device's time zone, without an offset. */
export const actionTime = () => dayjs(serverTime()).format('YYYY-MM-DD HH:mm:ss.SSS');

/** Whole seconds, at least 0. If another device's clock is ahead, its newest action seems to lie in the future. */
const secondsBetween = (from = '', to = ''): number => Math.max(Math.floor(dayjs(to).diff(dayjs(from)) / 1000) || 0, 0);

/** How many seconds of the current period have been played. */
export function playedSeconds(game: GameEditScoreVm, at = actionTime()): number {
  const { passedPlayedTime = 0, lastStartTime, currentGameActions } = game;
  return passedPlayedTime + (isRunning(currentGameActions) ? secondsBetween(lastStartTime, at) : 0);
}

/** In seconds. Undefined if the period has no fixed length. */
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

/** Whether a started clock stands still, but nobody has ended it: at half-time, or when the game is over. */
export const isPaused = (game: GameEditScoreVm): boolean =>
  !!game.currentGameActions && game.currentGameActions !== State.ENDED && !isClockRunning(game);

interface PlayingStateChange {
  /** The state that the sheet has shown, `ENDED` to end the game, or `RESTART` to start it again. */
  actions: number;
  doActionTime: string;
  currentPeriodId?: number;
  /** The device sends this pause itself, because the period's time is over. The server doesn't get this field. */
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
  // If somebody else has started the next period meanwhile, a pause of the old one is ignored. But if the current
  // period was an overtime that has been removed, the pause counts.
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

/** The kind of a timeline entry that says that the period was changed. */
export const CHANGE_PERIOD = 3;

/** The server keeps the timeline. The app only remembers which period was chosen. */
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

/** In a game of sets, a team's score is the number of sets that it has won. */
function setScoreToWonPeriods(game: GameEditScoreVm): void {
  const periods = periodsOf(game);
  if (!game.isBestOfX || !periods.length) return;
  const [won1, won2] = wonPeriods(periods);
  if (won1 === parseScore(game.team1Score) && won2 === parseScore(game.team2Score)) return;
  game.team1Score = won1;
  game.team2Score = won2;
}

export function updateScoreWhenPeriodChanges(game: GameEditScoreVm): GameEditScoreVm {
  requireAdmin(game, 'GameApi.UpdateBestOfXGameScoreWhenPeriodChange');
  setScoreToWonPeriods(game);
  return game;
}

export function calcGameResult(game: GameEditScoreVm): GameEditScoreVm {
  requireAdmin(game, 'GameApi.LiveScoreSheetCalcGameResult');
  setScoreToWonPeriods(game);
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

/** Starts the new period at 0. A running clock keeps running. */
export function changePeriod(game: GameEditScoreVm, { currentPeriodId, doActionTime }: PeriodChange) {
  if (!parseCount(currentPeriodId)) refuseInvalid('CurrentPeriodId');
  requireAdmin(game, 'GameApi.ChangePeriod');
  if (game.currentPeriodId !== currentPeriodId) {
    Object.assign(game, { currentPeriodId, passedPlayedTime: 0, lastStartTime: doActionTime });
  }
  return game;
}

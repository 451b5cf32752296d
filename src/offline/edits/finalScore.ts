import {
  type GameEditScoreVm,
  type GameOption,
  GameResult,
  NEW_PERIOD,
  OVERTIME,
  optionOf,
  type PeriodDetail,
  parseScore,
  periodsOf,
  type Side,
  withLocalPeriodIds,
} from '../gameRecord';
import { isClockRunning, wonPeriods } from './clock';
import { requireEditor } from './refusals';

/** The fields of the final-score form, without the periods. */
interface ScoreFields extends Pick<GameEditScoreVm, 'gameResult' | 'team1Fd' | 'team2Fd'> {
  team1Score: string;
  team2Score: string;
  team1Points: string;
  team2Points: string;
  comments: string;
}

/** The whole form, as it is shown and sent. */
export interface FinalScore extends ScoreFields {
  periodDetails: PeriodDetail[];
  /** The IDs of the overtimes that the user has removed, if the server knows them. */
  deletedPeriods: number[];
}

/** The fields that a user has changed. */
export interface ScoreEdits extends Partial<ScoreFields> {
  /** The result follows from the scores and forfeits, also from those that others change meanwhile. */
  isResultFound?: boolean;
  /** The scores of single periods, by `periodKey`. */
  periodScores?: Record<string, { [side in Side as `team${side}Score`]?: string }>;
  /** The number of overtimes, if the user has added or removed some. */
  overtimes?: number;
}

const FORFEIT = '2';

const textOf = (value: unknown) => String(value ?? '');
/** A value that isn't among the options stays until the user chooses one of them. */
const choiceOf = <Value>(options: GameOption[] | null | undefined, value: Value) =>
  optionOf(options, value)?.value ?? value;

/** Identifies a period on every device, also before the server has given it an ID. */
export const periodKey = ({ periodType, periodNumber }: PeriodDetail) => `${periodType}:${periodNumber}`;

const isOvertime = ({ periodType }: PeriodDetail) => periodType === OVERTIME;
export const overtimesOf = (periods: PeriodDetail[]): PeriodDetail[] => periods.filter(isOvertime);

function periodsWith(game: GameEditScoreVm, { periodScores = {}, overtimes }: ScoreEdits) {
  const known = periodsOf(game).map(period => (period.periodId < 0 ? { ...period, periodId: NEW_PERIOD } : period));
  const played = overtimesOf(known);
  const count = overtimes ?? played.length;
  const last = Math.max(0, ...played.map(({ periodNumber }) => periodNumber));
  const added = Array.from({ length: Math.max(count - played.length, 0) }, (_, index) => ({
    periodId: NEW_PERIOD,
    periodNumber: last + index + 1,
    periodType: OVERTIME,
    periodTimeLength: game.defaultPeriodTimeLength,
    team1Score: null,
    team2Score: null,
  }));
  const isKept = (period: PeriodDetail) => !played.slice(count).includes(period);
  return {
    periodDetails: [...known.filter(isKept), ...added].map(period => ({
      ...period,
      ...periodScores[periodKey(period)],
    })),
    deletedPeriods: played.slice(count).flatMap(({ periodId }) => (periodId > 0 ? periodId : [])),
  };
}

export const isForfeited = ({ team1Fd, team2Fd }: Pick<GameEditScoreVm, 'team1Fd' | 'team2Fd'>): boolean =>
  [team1Fd, team2Fd].some(status => String(status) === FORFEIT);

/** The fields from which a result can follow. */
const REASONS = ['team1Score', 'team2Score', 'team1Fd', 'team2Fd'] as const;

/** Returns the result that follows from the scores and forfeits, if any does. */
export function resultOf(
  { team1Score, team2Score, team1Fd, team2Fd }: ScoreFields,
  { gameResultOptions }: GameEditScoreVm,
) {
  const [isOff1, isOff2] = [team1Fd, team2Fd].map(status => String(status) === FORFEIT);
  if (isOff1 && isOff2 && optionOf(gameResultOptions, GameResult.BOTH_LOST)) return GameResult.BOTH_LOST;
  if (isOff2) return GameResult.TEAM1_WON;
  if (isOff1) return GameResult.TEAM2_WON;
  if (team1Score === '' || team2Score === '') return undefined;
  const lead = Number(team1Score) - Number(team2Score);
  return lead > 0 ? GameResult.TEAM1_WON : lead < 0 ? GameResult.TEAM2_WON : GameResult.TIE;
}

/** Sets the result that follows from the scores and forfeits, if there is one and the game offers it. */
function withFoundResult(game: GameEditScoreVm, score: FinalScore): FinalScore {
  const gameResult = optionOf(game.gameResultOptions, resultOf(score, game))?.value ?? score.gameResult;
  return { ...score, gameResult };
}

/** Fills in the form: the game as it is stored, with the user's edits. */
export function finalScoreOf(game: GameEditScoreVm, edits: ScoreEdits = {}): FinalScore {
  const { isResultFound, periodScores, overtimes, ...typed } = edits;
  const stored: FinalScore = {
    gameResult: choiceOf(game.gameResultOptions, game.gameResult),
    team1Score: textOf(game.team1Score),
    team2Score: textOf(game.team2Score),
    team1Points: textOf(game.team1Points),
    team2Points: textOf(game.team2Points),
    team1Fd: choiceOf(game.teamFdOptions, game.team1Fd),
    team2Fd: choiceOf(game.teamFdOptions, game.team2Fd),
    comments: game.comments ?? '',
    ...periodsWith(game, edits),
  };
  if (!isResultFound) return { ...stored, ...typed };
  const isReasonTyped = REASONS.some(reason => reason in typed);
  return isReasonTyped ? decideResult(game, stored, typed) : confirmResult(game, { ...stored, ...typed });
}

/** Decides the result by the scores and forfeits that the user has typed. */
function decideResult(game: GameEditScoreVm, stored: FinalScore, typed: Partial<ScoreFields>): FinalScore {
  const score = { ...stored, ...typed };
  if (resultOf(score, game)) return withFoundResult(game, score);
  // No result follows any more. A stored result that followed from the stored score is no longer valid either.
  const hasFollowed = String(resultOf(stored, game)) === String(stored.gameResult);
  return hasFollowed ? { ...score, gameResult: typed.gameResult } : score;
}

/** Confirms the score that is shown, because the user has typed none. */
function confirmResult(game: GameEditScoreVm, score: FinalScore): FinalScore {
  const { team1Score, team2Score, periodDetails } = score;
  if (Number(score.gameResult) || isClockRunning(game)) return score;
  if (game.isBestOfX && periodDetails.some(set => parseScore(set.team1Score) || parseScore(set.team2Score))) {
    const won = wonPeriods(periodDetails);
    const counted = { ...score, team1Score: String(won[0]), team2Score: String(won[1]) };
    const sets = periodDetails.length - overtimesOf(periodDetails).length;
    const isUndecided = won[0] + won[1] < sets && Math.max(...won) <= sets / 2;
    return isUndecided && !isForfeited(score) ? counted : withFoundResult(game, counted);
  }
  if (!team1Score && !team2Score) return withFoundResult(game, score);
  // If only one team has a score, the other one has 0.
  return withFoundResult(game, { ...score, team1Score: team1Score || '0', team2Score: team2Score || '0' });
}

/** Lets the result follow from the scores and forfeits if the user has changed any of them. */
export function withResult(game: GameEditScoreVm, { isResultFound, ...edits }: ScoreEdits): ScoreEdits {
  const shown = finalScoreOf(game);
  for (const reason of REASONS) if (String(edits[reason]) === String(shown[reason])) delete edits[reason];
  return REASONS.some(reason => reason in edits) ? { ...edits, isResultFound: true } : edits;
}

export function saveFinalScore(game: GameEditScoreVm, edits: ScoreEdits): GameEditScoreVm {
  requireEditor(game, 'GameApi.SaveGameScore');
  const score = finalScoreOf(game, edits);
  const { gameResult, team1Score, team1Points, team1Fd, team2Score, team2Points, team2Fd, comments } = score;
  Object.assign(game, { gameResult, team1Score, team1Points, team1Fd, team2Score, team2Points, team2Fd, comments });
  const periodDetails = withLocalPeriodIds(score.periodDetails);
  game.gamePeriods = { periodName: '', ...game.gamePeriods, periodDetails, periodCount: periodDetails.length };
  return game;
}

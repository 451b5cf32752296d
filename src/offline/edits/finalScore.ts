import {
  type GameEditScoreVm,
  type GameOption,
  GameResult,
  NEW_PERIOD,
  namedPeriods,
  OVERTIME,
  optionOf,
  type PeriodDetail,
  parseScore,
  periodsOf,
  type Side,
} from '../gameRecord';
import { isClockRunning, wonPeriods } from './clock';
import { requireEditor } from './refusals';

/** How a game ended: what is typed and chosen. */
interface Outcome extends Pick<GameEditScoreVm, 'gameResult' | 'team1Fd' | 'team2Fd'> {
  team1Score: string;
  team2Score: string;
  team1Points: string;
  team2Points: string;
  comments: string;
}

/** All of it, as the server takes it and the form shows it. */
export interface FinalScore extends Outcome {
  periodDetails: PeriodDetail[];
  /** Overtimes that the server knows and that were taken out. */
  deletedPeriods: number[];
}

/** What a person has changed of it. */
export interface ScoreEdits extends Partial<Outcome> {
  /** The result follows from the scores and forfeits, and does so still when others change one of them. */
  isResultFound?: boolean;
  /** The scores of single periods, by `periodKey`. */
  periodScores?: Record<string, { [side in Side as `team${side}Score`]?: string }>;
  /** How many overtimes there are to be. */
  overtimes?: number;
}

const FORFEIT = '2';

const textOf = (value: unknown) => String(value ?? '');
/** What the game doesn't offer can't be shown, and stays as it is until another option is chosen. */
const choiceOf = <Value>(options: GameOption[] | null | undefined, value: Value) =>
  optionOf(options, value)?.value ?? value;

/** Names a period on every device, whether the server has saved it or not. */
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

/** What speaks for a result. */
const REASONS = ['team1Score', 'team2Score', 'team1Fd', 'team2Fd'] as const;

/** The result that scores and forfeits speak for, if any. */
export function resultOf(
  { team1Score, team2Score, team1Fd, team2Fd }: Outcome,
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

/** A game's outcome with what a person has changed of it. */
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
  const score = { ...stored, ...typed };
  if (!isResultFound) return score;
  if (!REASONS.some(reason => reason in typed)) {
    // It is confirmed as it is shown: a decision stays, and a team without a score beside another one has 0. While the
    // game is played there is nothing to decide.
    if (Number(score.gameResult) || isClockRunning(game)) return score;
    const { periodDetails } = score;
    if (
      game.isBestOfX &&
      periodDetails.some(period => parseScore(period.team1Score) || parseScore(period.team2Score))
    ) {
      const won = wonPeriods(periodDetails);
      [score.team1Score, score.team2Score] = won.map(String) as [string, string];
      const sets = periodDetails.length - overtimesOf(periodDetails).length;
      // The other team may still win.
      if (!isForfeited(score) && won[0] + won[1] < sets && Math.max(...won) <= sets / 2) return score;
    } else if (score.team1Score || score.team2Score) {
      score.team1Score ||= '0';
      score.team2Score ||= '0';
    }
  }
  const found = resultOf(score, game);
  if (found) return { ...score, gameResult: optionOf(game.gameResultOptions, found)?.value ?? score.gameResult };
  // A result that was found goes with its reason.
  const isGone = typed.gameResult === undefined && String(resultOf(stored, game)) === String(stored.gameResult);
  return isGone ? { ...score, gameResult: undefined } : score;
}

/** Lets the result follow from the scores and forfeits that were changed; without any it is what it was. */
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
  const periodDetails = namedPeriods(score.periodDetails);
  game.gamePeriods = { periodName: '', ...game.gamePeriods, periodDetails, periodCount: periodDetails.length };
  return game;
}

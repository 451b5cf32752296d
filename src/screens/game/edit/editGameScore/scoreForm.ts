import {
  type GameEditScoreVm,
  type GameOption,
  GameResult,
  NEW_PERIOD,
  optionOf,
  type PeriodDetail,
  periodsOf,
} from '@/offline/gameRecord';
import { OVERTIME } from '../periods';

/** What is typed and chosen; the texts are the server's numbers until they are edited. */
export interface ScoreForm extends Pick<GameEditScoreVm, 'gameResult' | 'team1Fd' | 'team2Fd'> {
  team1Score: string;
  team2Score: string;
  team1Points: string;
  team2Points: string;
  periodDetails: PeriodDetail[];
  /** Overtimes that the server knows and that were taken out. */
  deletedPeriods: number[];
  comments: string;
}

const FORFEIT = '2';

const textOf = (value: unknown) => String(value ?? '');
/** What the game doesn't offer can't be shown, and stays as it is until another option is chosen. */
const choiceOf = <Value>(options: GameOption[] | undefined, value: Value) => optionOf(options, value)?.value ?? value;

export const formOf = (game: GameEditScoreVm): ScoreForm => ({
  gameResult: choiceOf(game.gameResultOptions, game.gameResult),
  team1Score: textOf(game.team1Score),
  team2Score: textOf(game.team2Score),
  team1Points: textOf(game.team1Points),
  team2Points: textOf(game.team2Points),
  team1Fd: choiceOf(game.teamFdOptions, game.team1Fd),
  team2Fd: choiceOf(game.teamFdOptions, game.team2Fd),
  periodDetails: periodsOf(game).map(period => (period.periodId < 0 ? { ...period, periodId: NEW_PERIOD } : period)),
  deletedPeriods: [],
  comments: game.comments ?? '',
});

/** The result that scores and forfeits speak for; one that the game doesn't offer changes nothing. */
export function withResult(form: ScoreForm, { gameResultOptions }: GameEditScoreVm): ScoreForm {
  const { team1Score, team2Score } = form;
  let result = form.gameResult;
  if (team1Score !== '' && team2Score !== '') {
    const lead = Number(team1Score) - Number(team2Score);
    result = lead > 0 ? GameResult.TEAM1_WON : lead < 0 ? GameResult.TEAM2_WON : GameResult.TIE;
  }
  const [isOff1, isOff2] = [form.team1Fd, form.team2Fd].map(status => String(status) === FORFEIT);
  if (isOff1) result = GameResult.TEAM2_WON;
  if (isOff2) result = GameResult.TEAM1_WON;
  if (isOff1 && isOff2 && optionOf(gameResultOptions, GameResult.BOTH_LOST)) result = GameResult.BOTH_LOST;
  return { ...form, gameResult: optionOf(gameResultOptions, result)?.value ?? form.gameResult };
}

export const hasOvertime = ({ periodDetails }: ScoreForm) => periodDetails.at(-1)?.periodType === OVERTIME;

export function addOvertime(form: ScoreForm, periodTimeLength?: number): ScoreForm {
  const numbers = form.periodDetails
    .filter(({ periodType }) => periodType === OVERTIME)
    .map(({ periodNumber }) => periodNumber);
  const added: PeriodDetail = {
    periodId: NEW_PERIOD,
    periodNumber: Math.max(0, ...numbers) + 1,
    periodType: OVERTIME,
    periodTimeLength,
    team1Score: null,
    team2Score: null,
  };
  return { ...form, periodDetails: [...form.periodDetails, added] };
}

export function removeOvertime(form: ScoreForm): ScoreForm {
  if (!hasOvertime(form)) return form;
  const { periodId } = form.periodDetails.at(-1)!;
  return {
    ...form,
    periodDetails: form.periodDetails.slice(0, -1),
    deletedPeriods: periodId > 0 ? [...form.deletedPeriods, periodId] : form.deletedPeriods,
  };
}

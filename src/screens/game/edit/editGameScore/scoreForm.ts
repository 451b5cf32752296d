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
export interface ScoreForm {
  gameResult?: GameOption['value'];
  team1Score: string;
  team2Score: string;
  team1Points: string;
  team2Points: string;
  team1Fd?: GameOption['value'];
  team2Fd?: GameOption['value'];
  periodDetails: PeriodDetail[];
  /** Overtimes that the server knows and that were taken out. */
  deletedPeriods: number[];
  comments: string;
}

const FORFEIT = '2';

const textOf = (value: unknown) => String(value ?? '');

export const formOf = (game: GameEditScoreVm): ScoreForm => ({
  gameResult: optionOf(game.gameResultOptions, game.gameResult)?.value,
  team1Score: textOf(game.team1Score),
  team2Score: textOf(game.team2Score),
  team1Points: textOf(game.team1Points),
  team2Points: textOf(game.team2Points),
  team1Fd: optionOf(game.teamFdOptions, game.team1Fd)?.value,
  team2Fd: optionOf(game.teamFdOptions, game.team2Fd)?.value,
  periodDetails: periodsOf(game).map(period => (period.periodId < 0 ? { ...period, periodId: NEW_PERIOD } : period)),
  deletedPeriods: [],
  comments: game.comments ?? '',
});

/** The result that scores and forfeits speak for; one that the game doesn't offer changes nothing. */
export function withResult(form: ScoreForm, { gameResultOptions }: GameEditScoreVm): ScoreForm {
  const { team1Score, team2Score, team1Fd, team2Fd } = form;
  let result = form.gameResult;
  if (team1Score !== '' && team2Score !== '') {
    const lead = Number(team1Score) - Number(team2Score);
    result = lead > 0 ? GameResult.TEAM1_WON : lead < 0 ? GameResult.TEAM2_WON : GameResult.TIE;
  }
  if (String(team1Fd) === FORFEIT) result = GameResult.TEAM2_WON;
  if (String(team2Fd) === FORFEIT) result = GameResult.TEAM1_WON;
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

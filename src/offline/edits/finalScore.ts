import { requireEditor } from '../editGame';
import { type GameEditScoreVm, namedPeriods, type PeriodDetail } from '../gameRecord';

type Scores = Pick<
  GameEditScoreVm,
  'gameResult' | 'team1Score' | 'team1Points' | 'team1Fd' | 'team2Score' | 'team2Points' | 'team2Fd' | 'comments'
>;
export interface FinalScore extends Scores {
  periodDetails?: PeriodDetail[];
  /** Overtimes that the server knows and that were taken out. */
  deletedPeriods?: number[];
}

/** How the game ended, as it was entered: nothing is worked out from it. */
export function saveFinalScore(game: GameEditScoreVm, score: FinalScore): GameEditScoreVm {
  requireEditor(game, 'GameApi.SaveGameScore');
  const { gameResult, team1Score, team1Points, team1Fd, team2Score, team2Points, team2Fd, comments } = score;
  Object.assign(game, { gameResult, team1Score, team1Points, team1Fd, team2Score, team2Points, team2Fd, comments });
  const periodDetails = namedPeriods(score.periodDetails ?? []);
  game.gamePeriods = { periodName: '', ...game.gamePeriods, periodDetails, periodCount: periodDetails.length };
  return game;
}

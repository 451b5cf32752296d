import type { ReportScoreVm, ReportScoreVO } from './actions';

/** The form starts with what the server already knows. */
export const reportOf = ({ winner, winByForfeit, gamePeriods, ...score }: ReportScoreVm): ReportScoreVO => ({
  winner,
  winByForfeit: winner === '' ? null : winByForfeit,
  periodDetails: gamePeriods?.periodDetails ?? [],
  team1Score: score.team1Score,
  team2Score: score.team2Score,
});

/** Whether the other captain has reported a win by forfeit. */
export function forfeitAnswer(winByForfeit: ReportScoreVm['winByForfeit']): 'none' | 'yes' | 'no' {
  if (!winByForfeit) return 'none';
  return String(winByForfeit).toLowerCase() === 'true' ? 'yes' : 'no';
}

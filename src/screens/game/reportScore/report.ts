import type { GameOption } from '@/offline/gameRecord';
import type { ReportScoreVm, ReportScoreVO } from './actions';

const lower = (value: unknown) => String(value ?? '').toLowerCase();

/** The option that a value of the server means, however it is written. */
export const optionOf = (options: GameOption[], value: unknown) =>
  options.find(option => lower(option.value) === lower(value));

/** What a member starts to report from: what the server knows already. */
export const reportOf = ({ winner, winByForfeit, gamePeriods, ...score }: ReportScoreVm): ReportScoreVO => ({
  winner,
  winByForfeit: winner === '' ? null : winByForfeit,
  periodDetails: gamePeriods.periodDetails ?? [],
  team1Score: score.team1Score,
  team2Score: score.team2Score,
});

/** Whether the other side says that it was won by forfeit. */
export function forfeitAnswer(winByForfeit: ReportScoreVm['winByForfeit']): 'none' | 'yes' | 'no' {
  if (!winByForfeit) return 'none';
  return lower(winByForfeit) === 'true' ? 'yes' : 'no';
}

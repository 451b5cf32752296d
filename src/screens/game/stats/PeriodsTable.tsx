import { t } from '@/i18n';
import { ScrollingTable } from '../../shared/ScrollingTable';
import type { GameStatsVm } from './records';

const TEXTS = 'screens.game.views.stats';

/** The score of each team in every period, and the total. */
export function PeriodsTable({ viewModel }: { viewModel: GameStatsVm }) {
  const { team1Name, team2Name, gameperiodDetailList } = viewModel;
  const periods = gameperiodDetailList ?? [];
  const sumOf = (side: 'team1Score' | 'team2Score') => periods.reduce((sum, period) => sum + period[side], 0);
  return (
    <ScrollingTable
      names={{ title: t(`${TEXTS}.Team`), cells: [team1Name, team2Name] }}
      columns={[
        ...periods.map(({ text, team1Score, team2Score }) => ({ title: text, cells: [team1Score, team2Score] })),
        { title: t(`${TEXTS}.Totals`), cells: [sumOf('team1Score'), sumOf('team2Score')] },
      ]}
    />
  );
}

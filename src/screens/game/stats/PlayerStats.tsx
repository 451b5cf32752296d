import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { ScrollingTable } from '../../shared/ScrollingTable';
import { playerTable } from './figures';
import type { StandingsColumn } from './records';

const TEXTS = 'screens.game.views.stats';

/** The statistics of a team's players. A tap on a name opens the player's page. */
export function PlayerStats({ stats }: { stats?: StandingsColumn[] | null }) {
  const table = playerTable(stats);
  if (!table) return null;
  const { memberIds, names, columns } = table;
  return (
    <ScrollingTable
      names={{ title: t(`${TEXTS}.Player`), cells: names, total: t(`${TEXTS}.Totals`) }}
      columns={columns}
      onPressName={row =>
        NavigationService.navigateToPage(Routes.app.main.player, {
          memberId: memberIds[row]!,
          memberName: names[row],
        })
      }
    />
  );
}

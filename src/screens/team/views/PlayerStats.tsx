import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ScrollingTable } from '../../shared/ScrollingTable';
import type { StandingsColumn } from '../../shared/StandingsTable';
import { playerStats } from './playerStats';

const TEXTS = 'screens.team.views.stats';

/** The average statistics of each player, and their totals. A tap on a name opens the player's profile. */
export function PlayerStats({ columns }: { columns: StandingsColumn[] | null }) {
  const { title, players, statistics } = playerStats(columns ?? []);
  if (players.length === 0) return <EmptyState text={t(`${TEXTS}.NoData`)} />;
  const names = {
    title,
    cells: players.map(({ name }) => name),
    total: t(`${TEXTS}.Totals`),
  };
  const openPlayer = (row: number) => {
    const { memberId, name: memberName } = players[row]!;
    NavigationService.navigateToPage(Routes.app.main.player, { memberId, memberName });
  };
  return <ScrollingTable names={names} columns={statistics} onPressName={openPlayer} />;
}

import { ScrollView, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { subString } from '@/core/utils';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { TableColumn } from '@/ui/components/lists/TableColumn';
import type { StandingsColumn } from '../../shared/StandingsTable';
import { playerStats } from './playerStats';

const TEXTS = 'screens.team.views.stats';
const LONGEST_NAME = 15;

/** What each player reaches in a game, and the team in all; a name opens the player's profile. */
export function PlayerStats({ columns }: { columns: StandingsColumn[] }) {
  const { title, players, statistics } = playerStats(columns);
  if (players.length === 0) return <EmptyState text={t(`${TEXTS}.NoData`)} />;
  const names = {
    title,
    cells: players.map(({ name }) => subString(name, 0, LONGEST_NAME, true)),
    total: t(`${TEXTS}.Totals`),
  };
  const openPlayer = (row: number) => {
    const { memberId, name: memberName } = players[row]!;
    NavigationService.navigateToPage(Routes.app.main.player, { memberId, memberName });
  };
  return (
    <View style={{ flexDirection: 'row', paddingLeft: 6, backgroundColor: '#fff' }}>
      <TableColumn column={names} width={124} isName onPressCell={openPlayer} />
      <ScrollView horizontal>
        {statistics.map(column => (
          <TableColumn key={column.title} column={column} width={70} />
        ))}
      </ScrollView>
    </View>
  );
}

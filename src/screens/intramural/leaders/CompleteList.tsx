/*
 * Renders one page of a complete list as columns side by side: ranks computed here, then names,
 * then the scrolling statistics. The name and statistics columns share one sorting object, so a
 * press on either reaches the same callback. The component keeps no state; a new order shows once
 * the parent passes a new table and search.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { FigureColumns, TableColumn } from '@/ui/components/lists/TableColumn';
import type { LeadersKind } from './kinds';
import type { CompleteTable, LeadersSearchVo } from './records';

interface CompleteListProps {
  table: CompleteTable;
  kind: LeadersKind;
  search: LeadersSearchVo;
  onSortCompletenessPress: (sort: string) => void;
}

/** A table. Its ranks and names stay in place while the statistics scroll sideways. */
export function CompleteList({ table, kind, search, onSortCompletenessPress }: CompleteListProps) {
  const { name, statistics, teamIds } = table;
  // Ranks continue across pages. With firstPage 1 and pageSize 20, pageIndex 2 gives (2 - 1) * 20
  // + 1 = 21.
  const firstRank = (search.pageIndex - kind.firstPage) * search.pageSize + 1;
  const ranks = { title: t(kind.rankText), cells: name.cells.map((_, index) => String(firstRank + index)) };
  // Without teamIds this is undefined, so names get no press handler. Otherwise the row number
  // indexes teamIds, which must keep the order of name.cells.
  const openTeam =
    teamIds && ((row: number) => NavigationService.navigateToPage(Routes.app.team.self, { id: teamIds[row]! }));
  const sorting = {
    sort: search[kind.sortField],
    isReverseSort: search.isReverseSort,
    onSort: onSortCompletenessPress,
  };
  return (
    <View style={styles.table}>
      <TableColumn column={ranks} width={44} />
      <TableColumn column={name} width={110} isName onPressCell={openTeam} sorting={sorting} />
      <FigureColumns columns={statistics} width={70} sorting={sorting} />
    </View>
  );
}

const styles = StyleSheet.create({
  table: { flexDirection: 'row', backgroundColor: '#fff', marginVertical: 5, paddingLeft: 4 },
});

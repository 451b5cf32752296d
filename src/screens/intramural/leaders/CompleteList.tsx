import type { ComponentType } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Icon, Pressed, Text } from '@/ui/kit';
import type { LeadersKind } from './kinds';
import type { Column, CompleteTable, LeadersSearchVo } from './records';

interface CompleteListProps {
  table: CompleteTable;
  kind: LeadersKind;
  search: LeadersSearchVo;
  onSortCompletenessPress: (sort: string) => void;
}

/** A table with ranks and names that stay, while the statistics beside them scroll. */
export function CompleteList({ table, kind, search, onSortCompletenessPress }: CompleteListProps) {
  const { name, statistics, teamIds } = table;
  const firstRank = (search.pageIndex - kind.firstPage) * search.pageSize + 1;
  const ranks = { title: t(kind.rankText), cells: name.cells.map((_, index) => String(firstRank + index)) };
  const openTeam =
    teamIds && ((row: number) => NavigationService.navigateToPage(Routes.app.team.self, { id: teamIds[row] }));
  const sorting = {
    sort: search[kind.sortField],
    isReverseSort: search.isReverseSort,
    onSort: onSortCompletenessPress,
  };
  return (
    <View style={styles.table}>
      <TableColumn column={ranks} width={44} />
      <TableColumn column={name} width={110} isName onPressCell={openTeam} sorting={sorting} />
      <ScrollView horizontal>
        {statistics.map(column => (
          <TableColumn key={column.sort} column={column} width={70} sorting={sorting} />
        ))}
      </ScrollView>
    </View>
  );
}

interface TableColumnProps {
  column: Column;
  width: number;
  isName?: boolean;
  onPressCell?: (row: number) => void;
  sorting?: { sort?: string; isReverseSort: boolean; onSort: (sort: string) => void };
}

/** Every cell is one line of the same height, so that columns drawn apart form rows. */
const TableColumn = ({ column: { title, sort, cells }, width, isName, onPressCell, sorting }: TableColumnProps) => {
  const isSorted = sort !== undefined && sort === sorting?.sort;
  const Cell: ComponentType<any> = onPressCell ? Pressed : View;
  const align = isName ? styles.left : styles.center;
  return (
    <View style={{ width }}>
      <Pressed
        style={[styles.cell, align]}
        disabled={!sort}
        role={sort ? 'button' : 'heading'}
        onPress={() => sorting?.onSort(sort!)}
      >
        <Text xs strong numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {isSorted && <Icon name={sorting?.isReverseSort ? 'chevron-down' : 'arrow-up'} xxs />}
      </Pressed>
      {cells.map((cell, row) => (
        <Cell key={row} onPress={onPressCell && (() => onPressCell(row))} style={[styles.cell, align]}>
          <Text numberOfLines={1} style={styles.title}>
            {cell}
          </Text>
        </Cell>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  table: { flexDirection: 'row', backgroundColor: '#fff', marginVertical: 5, paddingLeft: 4 },
  cell: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderTopWidth: 1,
    borderTopColor: '#f4f4f4',
  },
  left: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center' },
  title: { flexShrink: 1 },
});

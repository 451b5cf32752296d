import { StyleSheet, View } from 'react-native';
import { subString } from '@/core/utils';
import { type Column, FigureColumns, TableColumn } from '@/ui/components/lists/TableColumn';

const LONGEST_NAME = 15;

interface ScrollingTableProps {
  /** The first column, with the names of the rows. It doesn't scroll. */
  names: Column;
  columns: Column[];
  onPressName?: (row: number) => void;
}

/** A table whose figures scroll sideways beside the names of the rows. */
export const ScrollingTable = ({ names, columns, onPressName }: ScrollingTableProps) => (
  <View style={styles.table}>
    <TableColumn
      column={{ ...names, cells: names.cells.map(name => subString(String(name), 0, LONGEST_NAME, true)) }}
      width={120}
      isName
      onPressCell={onPressName}
    />
    <FigureColumns columns={columns} width={64} />
  </View>
);

const styles = StyleSheet.create({
  table: { flexDirection: 'row', paddingLeft: 8, backgroundColor: '#fff' },
});

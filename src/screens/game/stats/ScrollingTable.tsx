import { ScrollView, StyleSheet, View } from 'react-native';
import { subString } from '@/core/utils';
import { type Column, TableColumn } from '@/ui/components/lists/TableColumn';

const LONGEST_NAME = 15;

interface ScrollingTableProps {
  /** The names at the rows' beginnings, which stay in sight. */
  names: Column;
  columns: Column[];
  onPressName?: (row: number) => void;
}

/** Figures by name. */
export const ScrollingTable = ({ names, columns, onPressName }: ScrollingTableProps) => (
  <View style={styles.table}>
    <TableColumn
      column={{ ...names, cells: names.cells.map(name => subString(String(name), 0, LONGEST_NAME, true)) }}
      width={120}
      isName
      onPressCell={onPressName}
    />
    <ScrollView horizontal contentContainerStyle={styles.columns}>
      {columns.map((column, index) => (
        <TableColumn key={index} column={column} width={70} />
      ))}
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  table: { flexDirection: 'row', paddingLeft: 8, backgroundColor: '#fff' },
  columns: { flexGrow: 1, justifyContent: 'flex-end' },
});

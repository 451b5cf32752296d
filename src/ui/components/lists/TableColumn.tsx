import type { ComponentType } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

export interface Column {
  title: string;
  /** Left out if the table can't be sorted by this column. */
  sort?: string;
  cells: (string | number)[];
  /** Shown below the cells. */
  total?: string | number;
}

interface TableColumnProps {
  column: Column;
  /** The default is the width of the content. */
  width?: number;
  isName?: boolean;
  /** Takes a share of the table's free width. */
  grows?: boolean;
  onPressCell?: (row: number) => void;
  sorting?: { sort?: string; isReverseSort: boolean; onSort: (sort: string) => void };
}

/** A column of a table. Every cell has the same height, so that separate columns form rows. */
export const TableColumn = ({ column, width, isName, grows, onPressCell, sorting }: TableColumnProps) => {
  const { title, sort, cells, total } = column;
  const isSorted = sort !== undefined && sort === sorting?.sort;
  const Cell: ComponentType<any> = onPressCell ? Pressable : View;
  const cell = [styles.cell, isName ? styles.left : styles.center, !isName && width !== undefined && styles.narrow];
  return (
    <View style={{ width, flexGrow: grows ? 1 : 0 }}>
      <Pressable
        style={cell}
        disabled={!sort}
        role={sort ? 'button' : 'heading'}
        onPress={() => sorting?.onSort(sort!)}
      >
        <Text xs strong center={!isName} numberOfLines={2} style={styles.text}>
          {title}
        </Text>
        {isSorted && <Icon name={sorting?.isReverseSort ? 'chevron-down' : 'arrow-up'} xxs />}
      </Pressable>
      {cells.map((text, row) => (
        <Cell key={row} onPress={onPressCell && (() => onPressCell(row))} style={cell}>
          <Text numberOfLines={1} style={styles.text}>
            {text}
          </Text>
        </Cell>
      ))}
      {total !== undefined && (
        <View style={cell}>
          <Text strong numberOfLines={1} style={styles.text}>
            {total}
          </Text>
        </View>
      )}
    </View>
  );
};

interface FigureColumnsProps extends Pick<TableColumnProps, 'width' | 'grows' | 'sorting'> {
  columns: Column[];
}

/**
 * The columns with numbers, beside the names of a table. They scroll if they need more width than there is. Otherwise
 * they fill the free width, unless `grows` is false.
 */
export const FigureColumns = ({ columns, ...props }: FigureColumnsProps) => (
  <ScrollView horizontal contentContainerStyle={{ flexGrow: 1 }}>
    {columns.map((column, index) => (
      <TableColumn key={index} column={column} grows {...props} />
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  cell: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderTopWidth: 1,
    borderTopColor: AppColors.background,
  },
  left: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center', paddingHorizontal: 6 },
  // In a column with a fixed width, the small padding leaves room for the arrow beside the title.
  narrow: { paddingHorizontal: 1 },
  text: { flexShrink: 1 },
});

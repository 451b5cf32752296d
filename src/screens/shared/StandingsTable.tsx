import { StyleSheet, View } from 'react-native';
import { subString } from '@/core/utils';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { FigureColumns, TableColumn } from '@/ui/components/lists/TableColumn';
import { Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

/** A column of a table that the server has built. Row i of every column belongs to the same team. */
export interface StandingsColumn {
  header: { id: string; name: string };
  rows: string[] | null;
}

const LONGEST_NAME = 13;
/** 100 for the name, and the padding of its cell. */
const EVENT_NAME_WIDTH = 108;
/** The columns without figures. The logo and the name are shown separately, the ID is not shown. */
const SPECIAL = ['Logo', 'Name', 'Id'];

interface StandingsTableProps {
  columns: StandingsColumn[] | null;
  /** For events, the columns have fixed widths, because long titles would make them too wide. */
  isEventSport?: boolean;
}

/** The teams in their order. The figures scroll sideways, the logos and names stay in place. */
export function StandingsTable({ columns, isEventSport }: StandingsTableProps) {
  const rowsOf = (id: string) => columns?.find(({ header }) => header.id === id)?.rows ?? [];
  const names = rowsOf('Name').map(name => subString(name, 0, LONGEST_NAME, true));
  if (names.length === 0) return <EmptyState picture="teams" text={t('screens.league.standing.NoTeams')} />;
  return (
    <View style={styles.table}>
      <View style={styles.logos}>
        {rowsOf('Logo').map((logo, row) => (
          <View key={row} style={styles.logo}>
            <Thumbnail source={logo} style={AppStyles.xsmallAvatarBorder} />
          </View>
        ))}
      </View>
      <TableColumn
        column={{ title: t('screens.league.standing.name'), cells: names }}
        width={isEventSport ? EVENT_NAME_WIDTH : undefined}
        isName
      />
      <FigureColumns
        columns={(columns ?? [])
          .filter(({ header }) => !SPECIAL.includes(header.id))
          .map(({ header, rows }) => ({ title: header.name, cells: rows ?? [] }))}
        {...(isEventSport && { width: 65, grows: false })}
      />
    </View>
  );
}

const ROW_HEIGHT = 34;
const styles = StyleSheet.create({
  table: { flexDirection: 'row', backgroundColor: '#fff', marginBottom: 6 },
  logos: { paddingTop: ROW_HEIGHT },
  logo: { height: ROW_HEIGHT, justifyContent: 'center', paddingLeft: 10 },
});

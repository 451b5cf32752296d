import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { subString } from '@/core/utils';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

/** A column of a table that the server has built; row i of every column belongs to the same team. */
export interface StandingsColumn {
  header: { id: string; name: string };
  rows: string[];
}

const LONGEST_NAME = 13;
/** Columns with a place of their own, or none: what is left are the figures. */
const SPECIAL = ['Logo', 'Name', 'Id'];

interface StandingsTableProps {
  columns: StandingsColumn[];
  /** Events have long captions: their columns are all equally wide. */
  isEventSport?: boolean;
}

/** The teams in their order: logos and names stay in sight while the figures scroll beside them. */
export function StandingsTable({ columns, isEventSport }: StandingsTableProps) {
  const rowsOf = (id: string) => columns.find(({ header }) => header.id === id)?.rows ?? [];
  const names = rowsOf('Name');
  if (names.length === 0) return <EmptyState picture="teams" text={t('screens.league.standing.NoTeams')} />;
  return (
    <View style={styles.table}>
      <Column caption="">
        {rowsOf('Logo').map((logo, row) => (
          <View key={row} style={styles.cell}>
            <Thumbnail source={logo} style={AppStyles.xsmallAvatarBorder} />
          </View>
        ))}
      </Column>
      <Column caption={t('screens.league.standing.name')} isLeft width={isEventSport ? 110 : undefined}>
        {names.map((name, row) => (
          <Text key={row} numberOfLines={1} style={[styles.cell, styles.text]}>
            {subString(name, 0, LONGEST_NAME, true)}
          </Text>
        ))}
      </Column>
      <ScrollView horizontal contentContainerStyle={styles.figures}>
        {columns
          .filter(({ header }) => !SPECIAL.includes(header.id))
          .map(({ header, rows }) => (
            <Column key={header.id} caption={header.name} width={isEventSport ? 65 : undefined}>
              {rows.map((value, row) => (
                <Text key={row} xs center numberOfLines={1} style={[styles.cell, styles.text]}>
                  {value}
                </Text>
              ))}
            </Column>
          ))}
      </ScrollView>
    </View>
  );
}

interface ColumnProps {
  caption: string;
  isLeft?: boolean;
  /** As wide as its content without it. */
  width?: number;
  children: ReactNode;
}

const Column = ({ caption, isLeft, width, children }: ColumnProps) => (
  <View style={{ width }}>
    <View style={[styles.cell, { justifyContent: 'center' }]}>
      <Text xs muted center={!isLeft} numberOfLines={2} style={{ lineHeight: 13 }}>
        {caption}
      </Text>
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  table: { flexDirection: 'row', backgroundColor: '#fff', marginBottom: 6 },
  figures: { flexGrow: 1 },
  // The cells of the separate columns are in line only when all are equally high.
  cell: { height: 34, paddingVertical: 4, paddingHorizontal: 5, borderBottomWidth: 1, borderBottomColor: '#f4f4f4' },
  text: { lineHeight: 26 },
});

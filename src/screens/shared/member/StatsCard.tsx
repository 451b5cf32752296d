import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

/** The table that holds the texts: a member reads of their own statistics in other words than of another's. */
export type StatsTexts = 'screens.member.stats' | 'screens.member.views.playerStats';

/** A card of the statistics, with its heading above it. */
export const StatsCard = ({ title, children }: { title?: string; children: ReactNode }) => (
  <>
    {title && (
      <Text muted style={styles.title}>
        {title}
      </Text>
    )}
    <View style={[styles.card, !title && { marginTop: 12 }]}>{children}</View>
  </>
);

const styles = StyleSheet.create({
  title: { paddingHorizontal: 14, paddingTop: 16, paddingBottom: 6 },
  card: { marginHorizontal: 10, borderRadius: 8, backgroundColor: '#fff', overflow: 'hidden' },
});

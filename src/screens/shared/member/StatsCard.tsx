import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

/** The key of the texts. A member's own statistics have other texts than those of another member. */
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

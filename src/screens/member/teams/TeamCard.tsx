import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface TeamCardProps {
  /** The top of the card. It may overlap the card's upper edge. */
  head?: ReactNode;
  children: ReactNode;
}

/** The card of one team, request or invitation. */
export const TeamCard = ({ head, children }: TeamCardProps) => (
  <View style={[styles.card, head !== undefined && styles.withHead]}>
    {head}
    <View style={styles.body}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, marginTop: 10, borderRadius: 8, backgroundColor: '#fff' },
  withHead: { marginTop: 42 },
  body: { borderBottomLeftRadius: 8, borderBottomRightRadius: 8, overflow: 'hidden' },
});

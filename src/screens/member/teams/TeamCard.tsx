import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The card of one team, request or invitation. */
export const TeamCard = ({ children }: { children: ReactNode }) => <View style={styles.card}>{children}</View>;

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, marginTop: 10, borderRadius: 8, backgroundColor: '#fff', overflow: 'hidden' },
});

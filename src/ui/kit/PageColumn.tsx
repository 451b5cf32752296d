import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { WIDEST_PAGE } from '../styles/pageWidth';

/** On wide screens, pages and opaque dialogs are a column in the middle. */
export const PageColumn = ({ color, children }: { color?: string; children: ReactNode }) => (
  <View style={styles.window}>
    <View style={[styles.column, { backgroundColor: color }]}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: '#e4e7eb' },
  column: { flex: 1, width: '100%', maxWidth: WIDEST_PAGE, alignSelf: 'center', overflow: 'hidden' },
});

import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';
import { chartColor } from './chartColor';

/** Says what a color of a chart stands for. */
export const LegendEntry = ({ index, text }: { index: number; text: string }) => (
  <View style={styles.entry}>
    <View style={[styles.mark, { backgroundColor: chartColor(index) }]} />
    <Text xs style={{ flexShrink: 1 }}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  mark: { width: 10, height: 10, borderRadius: 5 },
});

import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';
import { chartColor } from './chartColor';
import type { ChartValue } from './DonutChart';

export interface BarChartProps {
  title: string;
  /** In percent. */
  bars: ChartValue[];
}

/** Horizontal bars from 0 to 100 percent, each with its name and value. */
export const BarChart = ({ title, bars }: BarChartProps) => (
  <View style={styles.chart}>
    <Text strong center>
      {title}
    </Text>
    {bars.map(({ name, value }, index) => (
      <View key={index} style={styles.row}>
        <Text xs numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <View style={styles.track}>
          <View style={[styles.bar, { width: `${Math.min(Math.max(value, 0), 100)}%` }]} />
        </View>
        <Text xs strong style={styles.value}>
          {`${value}%`}
        </Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  chart: { gap: 14, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { width: 72, textAlign: 'right' },
  track: { flex: 1, height: 18, borderRadius: 4, backgroundColor: '#eceef0', overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 4, backgroundColor: chartColor(0) },
  value: { width: 40 },
});

import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';
import { chartColor } from './chartColor';
import type { ChartValue } from './DonutChart';
import { LegendEntry } from './LegendEntry';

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
    {/* Hidden from screen readers, because each bar already says its value. */}
    <View aria-hidden style={styles.key}>
      <View style={styles.row}>
        <View style={styles.name} />
        <View style={styles.axis}>
          {(['left', 'center', 'right'] as const).map((textAlign, index) => (
            <Text key={textAlign} xs muted style={{ flex: 1, textAlign }}>
              {index * 50}
            </Text>
          ))}
        </View>
        <View style={styles.value} />
      </View>
      <View style={styles.legend}>
        <LegendEntry index={0} text={title} />
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  chart: { gap: 14, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { width: 72, textAlign: 'right' },
  track: { flex: 1, height: 18, borderRadius: 4, backgroundColor: '#eceef0', overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 4, backgroundColor: chartColor(0) },
  value: { width: 40 },
  key: { gap: 14, marginTop: -8 },
  axis: { flex: 1, flexDirection: 'row' },
  legend: { alignSelf: 'flex-end', padding: 6, borderWidth: 1, borderRadius: 4, borderColor: '#ccd2d8' },
});

import { StyleSheet, View } from 'react-native';
import { Circle, Svg } from '@/platform/svg';
import { Text } from '@/ui/kit';
import { chartColor } from './chartColor';
import { LegendEntry } from './LegendEntry';

export interface ChartValue {
  name: string;
  value: number;
}

export interface DonutChartProps {
  title: string;
  /** In percent; together they fill the ring. */
  slices: ChartValue[];
  size?: number;
}

/** A ring chart. The largest share is named in the middle, and a legend lists all shares. */
export function DonutChart({ title, slices, size = 220 }: DonutChartProps) {
  const width = size / 4;
  const ring = { cx: size / 2, cy: size / 2, r: (size - width) / 2 };
  const length = 2 * Math.PI * ring.r;
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  const largest = slices.reduce((found, slice) => (slice.value > found.value ? slice : found), { name: '', value: 0 });
  const ends = slices.map((_, index) => slices.slice(0, index + 1).reduce((sum, { value }) => sum + value, 0));
  return (
    <View style={styles.chart}>
      <Text strong center>
        {title}
      </Text>
      <View style={{ width: size, height: size }}>
        <Svg width={size} height={size} aria-hidden>
          <Circle {...ring} fill="none" stroke="#eceef0" strokeWidth={width} />
          {total > 0 &&
            slices.map(({ name, value }, index) => (
              <Circle
                key={name}
                {...ring}
                fill="none"
                stroke={chartColor(index)}
                strokeWidth={width}
                strokeDasharray={[(value / total) * length, length]}
                transform={`rotate(${((ends[index]! - value) / total) * 360 - 90} ${ring.cx} ${ring.cy})`}
              />
            ))}
        </Svg>
        <View style={[StyleSheet.absoluteFill, styles.hole]}>
          <Text style={styles.largest}>{`${largest.value}%`}</Text>
          <Text xs center numberOfLines={2} style={{ maxWidth: size / 2 - 12 }}>
            {largest.name}
          </Text>
        </View>
      </View>
      <View style={styles.legend}>
        {slices.map(({ name, value }, index) => (
          <LegendEntry key={name} index={index} text={`${name} ${value}%`} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { alignItems: 'center', gap: 16, padding: 16 },
  hole: { alignItems: 'center', justifyContent: 'center' },
  largest: { fontSize: 24, fontWeight: '700' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 16, rowGap: 8 },
});

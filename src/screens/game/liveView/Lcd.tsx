import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, Path, Svg } from '@/platform/svg';
import { Text } from '@/ui/kit';

/** The bars of a digit: the top, then clockwise, and the one in the middle last. */
const BARS = [
  'M3 1h14l-4 4H7z',
  'M19 3v14l-4-3V7z',
  'M19 19v14l-4-4v-7z',
  'M3 35h14l-4-4H7z',
  'M1 19v14l4-4v-7z',
  'M1 3v14l4-3V7z',
  'M3 18l3-2h8l3 2-3 2H6z',
];
const LIT = ['012345', '12', '01346', '01236', '1256', '02356', '023456', '012', '0123456', '012356'];

const WIDTH = 18;
const HEIGHT = 30;
const DIM = 0.8;

interface DigitsProps {
  /** Digits and colons, and maybe a minus in front. */
  text: string;
  color: string;
  /** The number of leading zeros that only fill up the number. They are dimmer. */
  fill?: number;
}

/** Scoreboard digits. All have the same width, so they don't move when the number changes. */
export const Digits = ({ text, color, fill = 0 }: DigitsProps) => (
  <View accessible role="img" aria-label={text.slice(fill)} style={styles.digits}>
    {[...text].map((digit, index) =>
      digit === ':' ? (
        <Svg key={index} width={10} height={HEIGHT} viewBox="0 0 10 36">
          <Circle cx={5} cy={12} r={2.4} fill={color} />
          <Circle cx={5} cy={25} r={2.4} fill={color} />
        </Svg>
      ) : (
        <Svg key={index} width={WIDTH} height={HEIGHT} viewBox="0 0 20 36" opacity={index < fill ? DIM : 1}>
          {[...(digit === '-' ? '6' : (LIT[Number(digit)] ?? ''))].map(bar => (
            <Path key={bar} d={BARS[Number(bar)]} fill={color} />
          ))}
        </Svg>
      ),
    )}
  </View>
);

/** The dark panel behind a value on the scoreboard. */
export const LcdPanel = ({ width, children }: { width: number; children?: ReactNode }) => (
  <View style={[styles.panel, { width }]}>{children}</View>
);

export const LcdText = ({ text, color }: { text: string; color: string }) => (
  <Text numberOfLines={1} style={{ fontSize: 16, fontWeight: '700', letterSpacing: 1, color }}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  digits: { flexDirection: 'row', gap: 2 },
  panel: {
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#c5c5c5',
    borderRadius: 5,
    backgroundColor: '#252b2d',
  },
});

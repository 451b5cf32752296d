import { Easing, StyleSheet, View, type ViewStyle } from 'react-native';
import type { TurningProps } from './Turning';

/** The browser turns it by itself, so that it goes on while the app is at work. */
export const Turning = ({ children, easing, delay = 300 }: TurningProps) => (
  <View
    style={[styles.turning, easing === Easing.linear && styles.steady, { animationDelay: `${delay}ms` } as ViewStyle]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  turning: {
    animationKeyframes: { from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } },
    animationDuration: '1s',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as ViewStyle,
  steady: { animationTimingFunction: 'linear' } as ViewStyle,
});

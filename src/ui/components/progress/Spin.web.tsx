import { useContext } from 'react';
import { Easing, StyleSheet, View, type ViewStyle } from 'react-native';
import { VisibilityContext } from '@/core/screens/visibility';
import type { SpinProps } from './Spin';

/** Uses a CSS animation, because it keeps moving while the app's scripts are busy. */
export function Spin({ children, easing, delay = 300 }: SpinProps) {
  const animationPlayState = useContext(VisibilityContext) ? 'running' : 'paused';
  const own = { animationDelay: `${delay}ms`, animationPlayState } as ViewStyle;
  return <View style={[styles.turning, easing === Easing.linear && styles.steady, own]}>{children}</View>;
}

const styles = StyleSheet.create({
  turning: {
    animationKeyframes: { from: { transform: 'rotate(0deg)' }, to: { transform: 'rotate(360deg)' } },
    animationDuration: '1s',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  } as ViewStyle,
  steady: { animationTimingFunction: 'linear' } as ViewStyle,
});

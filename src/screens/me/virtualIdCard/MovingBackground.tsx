import { useEffect, useRef } from 'react';
import { Animated, Easing, Platform, StyleSheet } from 'react-native';
import { Path, Svg } from '@/platform/svg';
import { AppColors } from '@/ui/styles';

const DELAY = 300;
const HALF = 600;
const UP = -40;

/** Moves while the card is shown, so that staff can tell the card from a photo of it. */
export function MovingBackground() {
  const value = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const move = (toValue: number) =>
      Animated.timing(value, {
        toValue,
        duration: HALF,
        easing: Easing.linear,
        useNativeDriver: Platform.OS !== 'web',
      });
    const moving = Animated.loop(Animated.sequence([move(1), move(0)]));
    const timer = setTimeout(() => moving.start(), DELAY);
    return () => {
      clearTimeout(timer);
      moving.stop();
    };
  }, [value]);
  const translateY = value.interpolate({ inputRange: [0, 1], outputRange: [10, UP] });
  const color = AppColors.brand.primary;
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { bottom: UP, transform: [{ translateY }] }]}>
      <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden>
        <Path d="M0 36C22 26 38 50 62 42S90 26 100 32V110H0z" fill={color} opacity={0.18} />
        <Path d="M0 52C26 64 44 42 68 54S92 62 100 54V110H0z" fill={color} opacity={0.3} />
        <Path d="M0 72C20 62 46 80 66 72S92 66 100 72V110H0z" fill={color} opacity={0.5} />
      </Svg>
    </Animated.View>
  );
}

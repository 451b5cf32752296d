import { type ReactNode, useContext, useEffect, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import { VisibilityContext } from '@/core/screens/visibility';

const TURN = 1000;
const slowAtTheEnds = Easing.inOut(Easing.ease);

export interface SpinProps {
  children: ReactNode;
  easing?: (t: number) => number;
  /** The milliseconds before the turning begins. Something that disappears earlier never turns. */
  delay?: number;
}

/** Turns its children clockwise, once a second, while the page is visible. */
export function Spin({ children, easing = slowAtTheEnds, delay = 300 }: SpinProps) {
  const turn = useRef(new Animated.Value(0)).current;
  const isVisible = useContext(VisibilityContext);
  useEffect(() => {
    if (!isVisible) return undefined;
    const turning = Animated.loop(Animated.timing(turn, { toValue: 1, duration: TURN, easing, useNativeDriver: true }));
    const timer = setTimeout(() => turning.start(), delay);
    return () => {
      clearTimeout(timer);
      turning.stop();
    };
  }, [turn, easing, delay, isVisible]);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return <Animated.View style={{ transform: [{ rotate }] }}>{children}</Animated.View>;
}

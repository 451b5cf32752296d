import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, Platform } from 'react-native';

const START = 300;
const TURN = 1000;

/** Turns what it holds once a second, clockwise, as long as it is shown. */
export function Turning({
  children,
  easing = Easing.inOut(Easing.ease),
}: {
  children: ReactNode;
  easing?: (t: number) => number;
}) {
  const turn = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    const turning = Animated.loop(Animated.timing(turn, { toValue: 1, duration: TURN, easing, useNativeDriver }));
    const timer = setTimeout(() => turning.start(), START);
    return () => {
      clearTimeout(timer);
      turning.stop();
    };
  }, [turn, easing]);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return <Animated.View style={{ transform: [{ rotate }] }}>{children}</Animated.View>;
}

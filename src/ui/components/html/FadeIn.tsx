import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Platform, type StyleProp, type ViewStyle } from 'react-native';

interface FadeInProps {
  isReady: boolean;
  duration: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Stays invisible until it is ready, then fades in. */
export function FadeIn({ isReady, duration, style, children }: FadeInProps) {
  const opacity = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    if (isReady) Animated.timing(opacity, { toValue: 1, duration, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [isReady, duration, opacity]);
  return <Animated.View style={[style, { opacity }]}>{children}</Animated.View>;
}

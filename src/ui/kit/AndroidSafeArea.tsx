import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, Platform, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

interface BetweenBarsProps {
  /** Of the room under the upper bar, and under the lower one. */
  color: string;
  below?: string;
  children: ReactNode;
}

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/**
 * Android draws apps under its own bars and its keyboard. The pages know an iPhone's notch only, so they get the room
 * between them.
 */
export function AndroidSafeArea({ color, below = '#fff', children }: BetweenBarsProps) {
  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  if (Platform.OS !== 'android') return children;
  return (
    <SafeAreaInsetsContext.Provider value={NO_INSETS}>
      <View style={{ height: top, backgroundColor: color }} />
      <View style={{ flex: 1 }}>{children}</View>
      <View style={{ height: bottom + keyboard, backgroundColor: below }} />
    </SafeAreaInsetsContext.Provider>
  );
}

/** Android's keyboard, from the upper edge of the bar below it; elsewhere nothing. */
function useKeyboardHeight(): number {
  // A window may open while the keyboard is up.
  const [height, setHeight] = useState(() => (Platform.OS === 'android' && Keyboard.metrics()?.height) || 0);
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const listeners = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setHeight(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);
  return height;
}

import type { ReactNode } from 'react';
import { Platform, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/** Android draws apps under its own bars. The pages know an iPhone's notch only, so they get the room between the bars. */
export function BetweenBars({ color, children }: { color: string; children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  if (Platform.OS !== 'android') return children;
  return (
    <SafeAreaInsetsContext.Provider value={NO_INSETS}>
      <View style={{ height: top, backgroundColor: color }} />
      <View style={{ flex: 1 }}>{children}</View>
      <View style={{ height: bottom, backgroundColor: '#fff' }} />
    </SafeAreaInsetsContext.Provider>
  );
}

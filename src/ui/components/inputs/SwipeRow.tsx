import type { ReactNode, Ref } from 'react';
import { View } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

export interface SwipeRowProps {
  /** The buttons that a swipe to the left uncovers, as a rule `hiddenBtn` ones. */
  actions: ReactNode;
  children: ReactNode;
  /** Its `close()` covers the buttons again. */
  ref?: Ref<SwipeableMethods>;
}

export const SwipeRow = ({ actions, children, ref }: SwipeRowProps) => (
  <ReanimatedSwipeable
    ref={ref}
    friction={1.5}
    overshootRight={false}
    renderRightActions={() => (
      <View style={{ justifyContent: 'center' }}>
        <View style={{ flexDirection: 'row' }}>{actions}</View>
      </View>
    )}
  >
    {children}
  </ReanimatedSwipeable>
);

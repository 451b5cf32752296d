import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

export interface SwipeRowProps {
  /** The buttons that a swipe to the left shows, usually with `hiddenBtn`. `close` hides them again. */
  actions: ReactNode | ((close: () => void) => ReactNode);
  children: ReactNode;
}

let openRow: SwipeableMethods | null = null;

/** A row with hidden buttons. Opening one closes the row that was open. */
export function SwipeRow({ actions, children }: SwipeRowProps) {
  const row = useRef<SwipeableMethods>(null);
  const close = () => row.current?.close();
  const closeOtherRow = () => {
    if (openRow !== row.current) openRow?.close();
    openRow = row.current;
  };
  return (
    <ReanimatedSwipeable
      ref={row}
      friction={1.5}
      overshootRight={false}
      onSwipeableWillOpen={closeOtherRow}
      renderRightActions={() => (
        <View style={{ flexDirection: 'row' }}>{typeof actions === 'function' ? actions(close) : actions}</View>
      )}
    >
      {children}
    </ReanimatedSwipeable>
  );
}

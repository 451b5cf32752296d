import { useRef, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';
import type { SwipeRowProps } from './SwipeRow';

const SWIPE = 40;
let closeOpenRow: (() => void) | undefined;

/** A row with hidden buttons, without the phones' gesture code, which weighs more than any page. */
export function SwipeRow({ actions, children }: SwipeRowProps) {
  const [offset] = useState(() => new Animated.Value(0));
  const [isMoving, setMoving] = useState(false);
  const width = useRef(0);
  const isOpen = useRef(false);

  const [{ close, swipe }] = useState(() => {
    const settle = (open: boolean) => {
      isOpen.current = open;
      const toValue = open ? -width.current : 0;
      Animated.timing(offset, { toValue, duration: 150, useNativeDriver: false }).start(() => setMoving(false));
    };
    const close = () => settle(false);
    const release = (dx: number) => {
      const opens = dx < -SWIPE || (isOpen.current && dx < SWIPE);
      if (opens && closeOpenRow !== close) closeOpenRow?.();
      if (opens) closeOpenRow = close;
      settle(opens);
    };
    const swipe = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => Math.abs(dx) > 10 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderGrant: () => setMoving(true),
      onPanResponderMove: (_event, { dx }) => {
        const start = isOpen.current ? -width.current : 0;
        offset.setValue(Math.min(0, Math.max(-width.current, start + dx)));
      },
      onPanResponderRelease: (_event, { dx }) => release(dx),
      onPanResponderTerminate: () => release(0),
    });
    return { close, swipe };
  });

  return (
    <View style={styles.frame} {...swipe.panHandlers}>
      <View
        style={styles.actions}
        onLayout={({ nativeEvent }) => {
          width.current = nativeEvent.layout.width;
        }}
      >
        {typeof actions === 'function' ? actions(close) : actions}
      </View>
      {/* A browser would take the end of a swipe for a tap on the row. */}
      <Animated.View style={{ pointerEvents: isMoving ? 'none' : 'auto', transform: [{ translateX: offset }] }}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Otherwise a mouse would select the text.
  frame: { overflow: 'hidden', userSelect: 'none' },
  actions: { position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row', alignItems: 'center' },
});

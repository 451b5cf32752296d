import type { Dayjs } from 'dayjs';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';

export interface WeekPagerProps {
  monday: Dayjs;
  renderWeek: (monday: Dayjs) => ReactNode;
  /** Called when a swipe has ended on the next week (1) or the previous one (-1). */
  onTurn: (weeks: 1 | -1) => void;
}

const SWIPE = 40;
const SLIDE = 180;

/** Shows one week, which follows the finger. The weeks beside it are rendered only while it moves. */
export function WeekPager({ monday, renderWeek, onTurn }: WeekPagerProps) {
  const [isMoving, setMoving] = useState(false);
  const [offset] = useState(() => new Animated.Value(0));
  const width = useRef(0);
  const turn = useRef(onTurn);
  turn.current = onTurn;

  // Reset the position in the same frame that shows the new week. Otherwise the old week would flash.
  const day = monday.valueOf();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the position must be reset for each new week
  useLayoutEffect(() => offset.setValue(0), [day, offset]);

  const [swipe] = useState(() => {
    const release = (dx: number) => {
      const pages = Math.abs(dx) < SWIPE ? 0 : Math.sign(dx);
      const slide = { toValue: pages * width.current, duration: SLIDE, useNativeDriver: false };
      Animated.timing(offset, slide).start(() => {
        setMoving(false);
        if (pages) turn.current(pages < 0 ? 1 : -1);
      });
    };
    return PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => Math.abs(dx) > 10 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderGrant: () => {
        // If the last swipe is still sliding, it ends here, and its week counts.
        offset.stopAnimation();
        setMoving(true);
      },
      onPanResponderMove: (_event, { dx }) => offset.setValue(dx),
      // Otherwise iOS scrolls the page as soon as the thumb moves a little up or down, which ends the swipe.
      onPanResponderTerminationRequest: () => false,
      onPanResponderRelease: (_event, { dx }) => release(dx),
      onPanResponderTerminate: () => release(0),
    });
  });

  const week = (weeks: number) => renderWeek(monday.add(weeks * 7, 'day'));
  return (
    <View
      style={styles.pager}
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width || width.current;
      }}
      {...swipe.panHandlers}
    >
      {/* Otherwise browsers read the end of a swipe as a tap on a day. */}
      <Animated.View style={{ pointerEvents: isMoving ? 'none' : 'auto', transform: [{ translateX: offset }] }}>
        {week(0)}
        {isMoving && <View style={[styles.beside, { right: '100%' }]}>{week(-1)}</View>}
        {isMoving && <View style={[styles.beside, { left: '100%' }]}>{week(1)}</View>}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Otherwise browsers handle the swipe themselves.
  pager: { overflow: 'hidden', touchAction: 'pan-y' } as object,
  beside: { position: 'absolute', top: 0, width: '100%' },
});

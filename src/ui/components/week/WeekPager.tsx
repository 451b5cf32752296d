import type { Dayjs } from 'dayjs';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';

export interface WeekPagerProps {
  monday: Dayjs;
  renderWeek: (monday: Dayjs) => ReactNode;
  /** A swipe has come to rest on the next week (1) or the previous one (-1). */
  onTurn: (weeks: 1 | -1) => void;
}

const SWIPE = 40;
const SLIDE = 180;

/** One week that follows the finger; the weeks beside it are drawn while it moves. */
export function WeekPager({ monday, renderWeek, onTurn }: WeekPagerProps) {
  const [isMoving, setMoving] = useState(false);
  const [offset] = useState(() => new Animated.Value(0));
  const width = useRef(0);
  const turn = useRef(onTurn);
  turn.current = onTurn;

  // Together with the new week, so that the old one doesn't flash up in its place.
  const day = monday.valueOf();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the new week is what sets the pager back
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
        // A slide under way ends here, and its week counts.
        offset.stopAnimation();
        setMoving(true);
      },
      onPanResponderMove: (_event, { dx }) => offset.setValue(dx),
      // An iPhone scrolls the page along with the thumb's drift, which would end the swipe.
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
      {/* A browser would take the end of a swipe for a tap on the day that moved along. */}
      <Animated.View style={{ pointerEvents: isMoving ? 'none' : 'auto', transform: [{ translateX: offset }] }}>
        {week(0)}
        {isMoving && <View style={[styles.beside, { right: '100%' }]}>{week(-1)}</View>}
        {isMoving && <View style={[styles.beside, { left: '100%' }]}>{week(1)}</View>}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Else a browser takes a swipe for its own.
  pager: { overflow: 'hidden', touchAction: 'pan-y' } as object,
  beside: { position: 'absolute', top: 0, width: '100%' },
});

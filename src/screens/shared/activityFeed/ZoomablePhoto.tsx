import { useMemo, useRef } from 'react';
import { Animated, type NativeTouchEvent, PanResponder, Platform, StyleSheet } from 'react-native';
import { Image } from '@/ui/kit';

const TAP = 6;
const SWIPE = 50;
const LARGEST = 5;
/** After a short swipe, browsers on iOS also report a tap. Within this time after a swipe, taps are ignored. */
const CLICK = Platform.OS === 'web' ? 300 : 0;
const WHOLE = { scale: 1, x: 0, y: 0 };

const distanceOf = ([one, other]: readonly NativeTouchEvent[]) =>
  one && other ? Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) : 0;

interface ZoomablePhotoProps {
  source?: string;
  /** Called after a swipe, unless the photo is enlarged. `step` is 1 for the next photo, -1 for the previous one. */
  onTurn: (step: number) => void;
  onTap: () => void;
}

/** A photo that the user enlarges with two fingers and moves with one. */
export function ZoomablePhoto({ source, onTurn, onTap }: ZoomablePhotoProps) {
  const scale = useRef(new Animated.Value(1)).current;
  const offset = useRef(new Animated.ValueXY()).current;
  const latest = useRef({ onTurn, onTap });
  latest.current = { onTurn, onTap };

  const { panHandlers } = useMemo(() => {
    let atStart = WHOLE; // the photo's place and size when the touch began
    let shown = WHOLE;
    let spread = 0; // the distance between two fingers when they began to move
    let movedAt = 0;
    const show = (next: typeof WHOLE) => {
      shown = next;
      scale.setValue(next.scale);
      offset.setValue({ x: next.x, y: next.y });
    };
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderGrant: () => {
        atStart = shown;
        spread = 0;
      },
      onPanResponderMove: ({ nativeEvent: { touches } }, { dx, dy }) => {
        const distance = distanceOf(touches);
        if (distance) {
          spread ||= distance;
          show({ ...atStart, scale: Math.min(Math.max((atStart.scale * distance) / spread, 1), LARGEST) });
        } else if (!spread) show({ ...atStart, x: atStart.x + dx, y: atStart.scale > 1 ? atStart.y + dy : 0 });
      },
      onPanResponderRelease: (_event, { dx, dy }) => {
        if (shown.scale === 1) show(WHOLE);
        if (spread) return;
        if (Math.hypot(dx, dy) < TAP) {
          if (Date.now() - movedAt >= CLICK) latest.current.onTap();
          return;
        }
        movedAt = Date.now();
        if (atStart.scale === 1 && Math.abs(dx) > SWIPE) latest.current.onTurn(dx < 0 ? 1 : -1);
      },
    });
  }, [scale, offset]);

  return (
    <Animated.View
      {...panHandlers}
      style={[styles.photo, { transform: [...offset.getTranslateTransform(), { scale }] }]}
      testID="photo"
    >
      <Image source={source} contentFit="contain" style={{ flex: 1 }} />
    </Animated.View>
  );
}

// Without `touchAction`, a browser enlarges the whole page, and uses swipes for itself.
const styles = StyleSheet.create({ photo: { flex: 1, touchAction: 'none' } as object });

import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { Spinner } from '@/ui/kit';
import type { PullToRefreshProps } from './PullToRefresh';

const FAR_ENOUGH = 70;
const SIGN = 40;

/** Returns true if everything that scrolls around the touched element is at its top. */
function isAtTop(touched: Element): boolean {
  for (let element: Element | null = touched; element; element = element.parentElement) {
    if (element.scrollTop > 0) return false;
  }
  return true;
}

/** Browsers have no refresh control, so this component follows the finger itself. */
export function PullToRefresh({ refreshing, onRefresh, top = 0, children }: PullToRefreshProps) {
  const frame = useRef<ViewInstance>(null);
  const refresh = useRef(onRefresh);
  const [pulled, setPulled] = useState(0);
  useEffect(() => {
    refresh.current = refreshing ? undefined : onRefresh;
  });
  useEffect(() => followPulls(frame.current as unknown as HTMLElement, setPulled, () => refresh.current?.()), []);

  // The list is rendered again only together with its owner, not at each step of a pull.
  const content = useMemo(() => children(), [children]);
  const distance = refreshing ? FAR_ENOUGH : Math.min(pulled, FAR_ENOUGH);
  return (
    <View ref={frame} style={styles.frame}>
      {content}
      {distance > 0 && (refreshing || onRefresh) && (
        <View style={[styles.clip, { top }]}>
          <View style={[styles.sign, { transform: [{ translateY: distance * 0.8 - SIGN }] }]}>
            <Spinner animating={refreshing || pulled >= FAR_ENOUGH} hidesWhenStopped={false} />
          </View>
        </View>
      )}
    </View>
  );
}

function followPulls(element: HTMLElement, onPull: (distance: number) => void, onRelease: () => void) {
  let start: Touch | undefined;
  let distance = 0;
  const begin = ({ target, touches }: TouchEvent) => {
    start = touches.length === 1 && isAtTop(target as Element) ? touches[0] : undefined;
  };
  const move = (event: TouchEvent) => {
    const touch = event.touches[0];
    if (!start || !touch) return;
    const down = touch.pageY - start.pageY;
    // A gesture that begins upwards or sideways is for the list, a swipe row or a pager.
    if (distance === 0 && down <= Math.abs(touch.pageX - start.pageX)) {
      start = undefined;
      return;
    }
    // Otherwise the browser takes over the gesture, and some browsers reload the whole page.
    if (event.cancelable) event.preventDefault();
    distance = Math.max(down, 1);
    onPull(distance);
  };
  const end = (event: TouchEvent) => {
    if (event.type === 'touchend' && distance >= FAR_ENOUGH) onRelease();
    start = undefined;
    if (distance > 0) onPull(0);
    distance = 0;
  };
  element.addEventListener('touchstart', begin, { passive: true });
  element.addEventListener('touchmove', move, { passive: false });
  element.addEventListener('touchend', end);
  element.addEventListener('touchcancel', end);
  return () => {
    element.removeEventListener('touchstart', begin);
    element.removeEventListener('touchmove', move);
    element.removeEventListener('touchend', end);
    element.removeEventListener('touchcancel', end);
  };
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  clip: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: FAR_ENOUGH,
    alignItems: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  sign: {
    width: SIGN,
    height: SIGN,
    borderRadius: SIGN / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
    boxShadow: '0 1px 5px rgba(0,0,0,.3)',
  },
});

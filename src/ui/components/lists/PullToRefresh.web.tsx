import { useRef, useState } from 'react';
import { View } from 'react-native';
import { Spinner } from '@/ui/kit';
import type { PullToRefreshProps } from './PullToRefresh';

const FAR_ENOUGH = 70;

/** Whether everything that scrolls around the touched spot is at its top. */
function isAtTop(element: HTMLElement | null): boolean {
  for (let current = element; current; current = current.parentElement) if (current.scrollTop > 0) return false;
  return true;
}

/** The browser has no refresh control of its own: the pull is followed here. */
export function PullToRefresh({ refreshing, onRefresh, children }: PullToRefreshProps) {
  const start = useRef<number | null>(null);
  const [pull, setPull] = useState(0);
  if (!onRefresh) return children();

  const release = () => {
    if (pull >= FAR_ENOUGH && !refreshing) onRefresh();
    start.current = null;
    setPull(0);
  };
  const height = refreshing ? 44 : Math.min(pull, FAR_ENOUGH) * 0.6;
  return (
    <View
      style={{ flex: 1 }}
      onTouchStart={event => {
        start.current = isAtTop(event.target as unknown as HTMLElement) ? event.nativeEvent.pageY : null;
      }}
      onTouchMove={event => {
        if (start.current !== null) setPull(Math.max(0, event.nativeEvent.pageY - start.current));
      }}
      onTouchEnd={release}
      onTouchCancel={release}
    >
      <View style={{ height, overflow: 'hidden', justifyContent: 'center' }}>
        <Spinner animating={refreshing || pull >= FAR_ENOUGH} hidesWhenStopped={false} />
      </View>
      {children()}
    </View>
  );
}

import { useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/kit';

/** A row that scrolls sideways, with an arrow at each end beyond which there is more; what stands at `shown` is in sight. */
export function SidewaysScroll({ shown, ...props }: ScrollViewProps & { shown?: number }) {
  const scroller = useRef<ScrollViewInstance>(null);
  const place = useRef({ offset: 0, width: 0, content: 0 }).current;
  const [hidden, setHidden] = useState({ before: false, after: false });
  const follow = (change: Partial<typeof place>) => {
    const { offset, width, content } = Object.assign(place, change);
    const [before, after] = [offset > 1, offset + width < content - 1];
    if (before !== hidden.before || after !== hidden.after) setHidden({ before, after });
  };
  useEffect(() => {
    const { width, content } = place;
    if (shown) scroller.current?.scrollTo({ x: Math.max(0, Math.min(shown - width / 2, content - width)) });
  }, [shown, place]);
  return (
    <View>
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onLayout={({ nativeEvent }) => follow({ width: nativeEvent.layout.width })}
        onContentSizeChange={content => follow({ content })}
        onScroll={({ nativeEvent }) => follow({ offset: nativeEvent.contentOffset.x })}
        {...props}
        style={[{ flexGrow: 0 }, props.style]}
      />
      {hidden.before && <More side="left" icon="chevron-back" />}
      {hidden.after && <More side="right" icon="chevron-forward" />}
    </View>
  );
}

const More = ({ side, icon }: { side: 'left' | 'right'; icon: string }) => (
  <View style={[styles.more, { [side]: 0 }]}>
    <Icon name={icon} xs muted />
  </View>
);

const styles = StyleSheet.create({
  more: {
    position: 'absolute',
    top: 0,
    bottom: 3,
    width: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.9)',
    pointerEvents: 'none',
  },
});

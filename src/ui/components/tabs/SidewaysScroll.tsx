import { useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/kit';

interface SidewaysScrollProps extends ScrollViewProps {
  visiblePosition?: number;
  /** The color of the row. The arrows have it too, because they cover the row's ends. */
  backgroundColor: string;
}

/** A row that scrolls sideways, with arrows if there is more. Scrolls until `visiblePosition` is visible. */
export function SidewaysScroll({ role, visiblePosition, backgroundColor, ...props }: SidewaysScrollProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const place = useRef({ offset: 0, width: 0, content: 0 }).current;
  const [hidden, setHidden] = useState({ before: false, after: false });
  const follow = (change: Partial<typeof place>) => {
    const { offset, width, content } = Object.assign(place, change);
    const [before, after] = [offset > 1, offset + width < content - 1];
    // React Native may report two sizes before the next render, so compare with the newest state.
    setHidden(now => (before === now.before && after === now.after ? now : { before, after }));
  };
  useEffect(() => {
    const { width, content } = place;
    if (visiblePosition)
      scroller.current?.scrollTo({ x: Math.max(0, Math.min(visiblePosition - width / 2, content - width)) });
  }, [visiblePosition, place]);
  return (
    // With a role, Android's screen reader wouldn't scroll the `ScrollView` itself.
    <View role={role}>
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
      {hidden.before && <More side="left" icon="chevron-back" backgroundColor={backgroundColor} />}
      {hidden.after && <More side="right" icon="chevron-forward" backgroundColor={backgroundColor} />}
    </View>
  );
}

interface MoreProps {
  side: 'left' | 'right';
  icon: string;
  backgroundColor: string;
}

const More = ({ side, icon, backgroundColor }: MoreProps) => (
  <View style={[styles.more, { [side]: 0, backgroundColor }]}>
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
    pointerEvents: 'none',
  },
});

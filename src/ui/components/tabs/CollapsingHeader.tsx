import { Animated, StyleSheet, View, type ViewProps } from 'react-native';
import type { SmartViewProps } from './SmartView';

interface HeaderProps extends ViewProps {
  frame: Omit<SmartViewProps, 'renderCustomBar'>;
  /** How far the header has collapsed. From `max` on, it is fully collapsed. */
  collapse: Animated.Value;
  max: number;
}

/** The open header with its picture. It fades out while it collapses. */
export function OpenHeader({ frame, collapse, max, ...view }: HeaderProps) {
  const { collapsableHeaderHeight: height, headerBackgroundColor = '#000', fadeOutcollapsableHeader = true } = frame;
  const opacity = fadeOutcollapsableHeader
    ? collapse.interpolate({
        inputRange: [0, max * 0.5, max * 0.75, max],
        outputRange: [1, 0.3, 0.1, 0],
        extrapolate: 'clamp',
      })
    : 1;
  return (
    <View style={{ height, backgroundColor: headerBackgroundColor }}>
      <View style={[StyleSheet.absoluteFill, { overflow: 'hidden' }]}>{frame.renderHeaderBackground?.()}</View>
      <Animated.View {...view} style={{ height, opacity }}>
        {frame.renderCollapsableHeader?.()}
      </Animated.View>
    </View>
  );
}

/** The header in its collapsed form. Hidden from screen readers, because it repeats the open header. */
export function CollapsedHeader({ frame, collapse, max, ...view }: HeaderProps) {
  const { renderStickyHeader, stickyHeaderHeight: height = 0, headerBackgroundColor = '#000' } = frame;
  if (!renderStickyHeader) return null;
  const opacity = collapse.interpolate({ inputRange: [0, max], outputRange: [0, 1], extrapolate: 'clamp' });
  return (
    <Animated.View
      {...view}
      aria-hidden
      style={[styles.collapsed, { height, backgroundColor: headerBackgroundColor, opacity }]}
    >
      {renderStickyHeader()}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  collapsed: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
});

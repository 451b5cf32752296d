import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { StickyGroup, StickySection } from './sections';

export interface StuckBandProps {
  groups: StickyGroup[];
  renderSection?: (section: StickySection) => ReactNode;
  /** The scroll offset of the content. It moves the earlier group out while the later one arrives. */
  scrollY: Animated.Value;
  headerShift: number;
}

/** The section headers that stay under the bars while their rows scroll. */
export function StuckBand({ groups, renderSection, scrollY, headerShift }: StuckBandProps) {
  const [first, last] = groups;
  if (!first || !renderSection) return null;
  const height = groups.reduce((sum, group) => sum + group.height, 0);
  const pushed = last
    ? scrollY.interpolate({
        inputRange: [last.y + headerShift - first.height, last.y + headerShift],
        outputRange: [0, -first.height],
        extrapolate: 'clamp',
      })
    : 0;
  return (
    <View pointerEvents="none" style={[styles.band, { height }]}>
      {groups.map(group => (
        <Animated.View key={group.key} style={{ height: group.height, transform: [{ translateY: pushed }] }}>
          {group.sections.map(section => (
            <View key={section.key}>{renderSection(section)}</View>
          ))}
        </Animated.View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ band: { overflow: 'hidden' } });

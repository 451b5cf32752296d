import { useRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Pressable, Text } from '@/ui/kit';
import { StyleHelper } from '@/ui/styles';
import { SidewaysScroll } from './SidewaysScroll';

export const TAB_BAR_HEIGHT = 44;
/** In a narrower window, such as a browser's with enlarged text, the names would be cut. */
const NARROW = 300;

export interface TabDescriptor {
  name: string;
  text: string;
}

interface TabBarProps {
  tabs: readonly TabDescriptor[];
  selected?: string;
  selectedColor: string;
  color?: string;
  /** The color of the line under the selected tab. */
  lineColor?: string;
  onSelect: (name: string) => void;
  height?: number;
  backgroundColor?: string;
  /** For more tabs than fit on a small phone: each tab is as wide as its text, and the bar scrolls. */
  scrolls?: boolean;
}

/** A row of tabs. Longer names get more room, and the selected tab is underlined. */
export const TabBar = ({
  tabs,
  selected,
  selectedColor,
  color = 'rgba(0,0,0,0.55)',
  lineColor = selectedColor,
  onSelect,
  height = TAB_BAR_HEIGHT,
  backgroundColor = '#fff',
  ...props
}: TabBarProps) => {
  const { width } = useWindowDimensions();
  const scrolls = props.scrolls || width < NARROW;
  const middles = useRef<Record<string, number>>({}).current;
  const measure = (name: string) => (event: LayoutChangeEvent) => {
    const { x, width } = event.nativeEvent.layout;
    middles[name] = x + width / 2;
  };
  const cells = tabs.map(({ name, text }) => {
    const isSelected = name === selected;
    return (
      <Pressable
        key={name}
        role="tab"
        aria-selected={isSelected}
        onPress={() => onSelect(name)}
        onLayout={scrolls ? measure(name) : undefined}
        style={[
          styles.cell,
          scrolls ? styles.wide : [styles.fitted, { flexGrow: text.length + 4 }],
          isSelected && { borderBottomColor: lineColor },
        ]}
      >
        <Text
          numberOfLines={1}
          style={{ color: isSelected ? selectedColor : color, fontWeight: isSelected ? '600' : '400' }}
        >
          {text}
        </Text>
      </Pressable>
    );
  });
  const bar = { flexDirection: 'row', height, backgroundColor } as const;
  if (!scrolls) {
    return (
      <View role="tablist" style={bar}>
        {cells}
      </View>
    );
  }
  return (
    <SidewaysScroll
      role="tablist"
      visiblePosition={middles[selected ?? '']}
      backgroundColor={backgroundColor}
      contentContainerStyle={[bar, { flexGrow: 1 }]}
    >
      {cells}
    </SidewaysScroll>
  );
};

/** A `TabBar` in the school's colors. */
export function SchoolTabBar(props: Pick<TabBarProps, 'tabs' | 'selected' | 'onSelect'>) {
  const { tabStyle, textStyle, activeTextStyle } = StyleHelper.userTabBarStyle;
  return (
    <TabBar
      {...props}
      backgroundColor={tabStyle.backgroundColor}
      color={textStyle.color}
      selectedColor={activeTextStyle.color}
      lineColor={StyleHelper.userTabContainerStyle.tabBarUnderlineStyle.backgroundColor}
    />
  );
}

const styles = StyleSheet.create({
  cell: { alignItems: 'center', justifyContent: 'center', borderBottomWidth: 3, borderBottomColor: 'transparent' },
  fitted: { flexBasis: 0, paddingHorizontal: 4 },
  wide: { flexGrow: 1, paddingHorizontal: 12 },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Segment, SegmentButton, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { TabDescriptor } from './TabBar';

export const SUB_TAB_BAR_HEIGHT = 50;

interface SubTabBarProps {
  tabs: readonly TabDescriptor[];
  /** The index of the open tab. */
  active: number;
  onSelect: (index: number) => void;
  /** For longer names. */
  wide?: boolean;
  /** Shown at the right end of the bar. The tabs are then at the left end. */
  end?: ReactNode;
}

/** The child tabs of a tab, as a row of buttons under the tab bar. */
export const SubTabBar = ({ tabs, active, onSelect, wide, end }: SubTabBarProps) => (
  <View style={[styles.bar, end ? styles.withEnd : undefined]}>
    <Segment fixedWidth grayBgSegment style={{ flexShrink: 1 }}>
      {tabs.map(({ name, text }, index) => (
        <SegmentButton
          key={name}
          first={index === 0}
          last={index === tabs.length - 1}
          active={index === active}
          onPress={() => onSelect(index)}
          style={[styles.button, wide && { width: 160 }]}
        >
          <Text numberOfLines={1}>{text}</Text>
        </SegmentButton>
      ))}
    </Segment>
    {end}
  </View>
);

const styles = StyleSheet.create({
  bar: {
    height: SUB_TAB_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    backgroundColor: AppColors.bgGreyLight,
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
  withEnd: { justifyContent: 'space-between', paddingRight: 0 },
  button: { width: 110, flexShrink: 1, paddingHorizontal: 4 },
});

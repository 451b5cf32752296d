import { StyleSheet, View } from 'react-native';
import { Pressed, Text } from '@/ui/kit';

export const TAB_BAR_HEIGHT = 44;

export interface TabDescriptor {
  name: string;
  text: string;
}

interface TabBarProps {
  tabs: readonly TabDescriptor[];
  selected?: string;
  selectedColor: string;
  color?: string;
  /** Of the line under the selected tab. */
  lineColor?: string;
  onSelect: (name: string) => void;
  height?: number;
  backgroundColor?: string;
}

/** A row of tabs, of which longer names get more room; the selected one is underlined. */
export const TabBar = ({
  tabs,
  selected,
  selectedColor,
  color = 'rgba(0,0,0,0.55)',
  lineColor = selectedColor,
  onSelect,
  height = TAB_BAR_HEIGHT,
  backgroundColor = '#fff',
}: TabBarProps) => (
  <View role="tablist" style={{ flexDirection: 'row', height, backgroundColor }}>
    {tabs.map(({ name, text }) => {
      const isSelected = name === selected;
      return (
        <Pressed
          key={name}
          role="tab"
          aria-selected={isSelected}
          onPress={() => onSelect(name)}
          style={[styles.cell, { flexGrow: text.length + 4 }, isSelected && { borderBottomColor: lineColor }]}
        >
          <Text
            numberOfLines={1}
            style={{ color: isSelected ? selectedColor : color, fontWeight: isSelected ? '600' : '400' }}
          >
            {text}
          </Text>
        </Pressed>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  cell: {
    flexBasis: 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
  },
});

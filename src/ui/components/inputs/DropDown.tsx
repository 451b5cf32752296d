import type { ReactElement } from 'react';
import { Dropdown } from 'react-native-element-dropdown';
import { t } from '@/i18n';
import { Apart } from '@/ui/kit';
import { AppFonts } from '@/ui/styles';

export interface DropDownProps<Item extends { id: string | number; name: string }> {
  items: Item[];
  value?: Item['id'] | null;
  onChange: (item: Item) => void;
  placeholder?: string;
  search?: boolean;
  disabled?: boolean;
  /** The field stands on a header's colour. */
  onDark?: boolean;
  /** Draws a row; without it a row is the item's name. */
  renderItem?: (item: Item, isSelected?: boolean) => ReactElement;
  style?: object;
  /** Of the list; without it the list is as wide as the field. */
  listStyle?: object;
}

/** A list that opens under its field, with rows of the caller's. */
export const DropDown = <Item extends { id: string | number; name: string }>({
  items,
  value,
  placeholder = t('common.common.selectOne'),
  disabled,
  onDark = false,
  renderItem,
  style,
  listStyle,
  ...props
}: DropDownProps<Item>) => (
  <Dropdown
    data={items}
    value={value as any}
    labelField={'name' as any}
    valueField={'id' as any}
    placeholder={placeholder}
    disable={disabled}
    accessibilityLabel={items.find(({ id }) => id === value)?.name ?? placeholder}
    maxHeight={320}
    style={[styles.field, onDark && { alignItems: 'center' }, style]}
    placeholderStyle={{ ...styles.text, color: '#8a9096' }}
    selectedTextStyle={{ ...styles.text, ...(onDark && styles.onDark) }}
    selectedTextProps={{ numberOfLines: 1 }}
    iconColor={onDark ? '#fff' : undefined}
    itemTextStyle={{ fontSize: AppFonts.textSizeBase }}
    renderItem={renderItem && ((item, isSelected) => <Apart>{renderItem(item, isSelected)}</Apart>)}
    containerStyle={listStyle}
    {...props}
  />
);

const HEIGHT = 44;
const styles = {
  field: { height: HEIGHT, borderWidth: 1, borderColor: '#E1E1E1', borderRadius: 6, paddingHorizontal: 10 },
  // As high as the field: only the text and the arrow take taps.
  text: { fontSize: AppFonts.textSizeBase, lineHeight: HEIGHT - 2 },
  /** A title, with the arrow next to it. */
  onDark: { flex: 0, flexGrow: 0, flexShrink: 1, flexBasis: 'auto', color: '#fff', fontWeight: '600' },
} as const;

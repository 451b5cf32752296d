import type { ReactElement } from 'react';
import { Dropdown } from 'react-native-element-dropdown';
import { t } from '@/i18n';
import { AppFonts } from '@/ui/styles';

export interface DropDownProps<Item extends { id: string | number; name: string }> {
  items: Item[];
  value?: Item['id'] | null;
  onChange: (item: Item) => void;
  placeholder?: string;
  search?: boolean;
  disabled?: boolean;
  /** Draws a row; without it a row is the item's name. */
  renderItem?: (item: Item, isSelected?: boolean) => ReactElement;
  style?: object;
}

/** A list that opens under its field, with rows of the caller's. */
export const DropDown = <Item extends { id: string | number; name: string }>({
  items,
  value,
  placeholder = t('common.common.selectOne'),
  disabled,
  style,
  ...props
}: DropDownProps<Item>) => (
  <Dropdown
    data={items}
    value={value as any}
    labelField={'name' as any}
    valueField={'id' as any}
    placeholder={placeholder}
    disable={disabled}
    accessibilityLabel={placeholder}
    maxHeight={320}
    style={[{ height: 44, borderWidth: 1, borderColor: '#E1E1E1', borderRadius: 6, paddingHorizontal: 10 }, style]}
    placeholderStyle={{ color: '#8a9096', fontSize: AppFonts.textSizeBase }}
    selectedTextStyle={{ fontSize: AppFonts.textSizeBase }}
    itemTextStyle={{ fontSize: AppFonts.textSizeBase }}
    {...props}
  />
);

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Picker } from '@/ui/components/picker/Picker';
import { Text, ThemeVariables } from '@/ui/kit';
import { RemoveButton } from '../RemoveButton';
import type { FilterDropdown, FilterOption } from './records';

/** A field with its label beside it. */
export const LabelledRow = ({ label, children }: { label?: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Text note style={styles.label}>
      {label}
    </Text>
    {children}
  </View>
);

interface FilterRowProps {
  dropdown?: FilterDropdown;
  value?: FilterOption;
  onChange: (option: FilterOption) => void;
  onRemove?: () => void;
}

/** A filter with its label. Shows nothing if the server sends no options. */
export function FilterRow({ dropdown, value, onChange, onRemove }: FilterRowProps) {
  const { labelText, options } = dropdown ?? {};
  if (!options?.length) return null;
  return (
    <LabelledRow label={labelText}>
      <Picker
        selectedValue={value?.id}
        // The chosen option may be missing in a new list of options. Without a choice, the field is empty.
        placeholder={value?.name ?? ''}
        textStyle={value && { color: ThemeVariables.textColor }}
        iosHeader={labelText}
        onValueChange={(_id, index) => onChange(options[index]!)}
      >
        {options.map(({ id, name }) => (
          <Picker.Item key={id} label={name} value={id} />
        ))}
      </Picker>
      {onRemove && <RemoveButton label={labelText} onPress={onRemove} />}
    </LabelledRow>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    paddingRight: 12,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  label: { width: 110 },
});

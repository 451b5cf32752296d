import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Pressed, Text } from '@/ui/kit';
import type { FilterDropdown, FilterOption } from './records';

interface FilterRowProps {
  dropdown?: FilterDropdown;
  value?: FilterOption;
  onChange: (option: FilterOption) => void;
  onRemove?: () => void;
}

/** A filter with its label; nothing where the server offers no choice. */
export function FilterRow({ dropdown, value, onChange, onRemove }: FilterRowProps) {
  const { labelText, options = [] } = dropdown ?? {};
  if (!options.length) return null;
  return (
    <View style={styles.row}>
      <Text note style={styles.label}>
        {labelText}
      </Text>
      <Picker selectedValue={value?.id} iosHeader={labelText} onValueChange={(_id, index) => onChange(options[index]!)}>
        {options.map(({ id, name }) => (
          <Picker.Item key={id} label={name} value={id} />
        ))}
      </Picker>
      {onRemove && <RemoveButton label={labelText} onPress={onRemove} />}
    </View>
  );
}

export const RemoveButton = ({ label = '', onPress }: { label?: string; onPress: () => void }) => (
  <Pressed onPress={onPress} aria-label={`${t('screens.conversation.chat.delete')} ${label}`} style={styles.remove}>
    <Icon name="close" xs style={{ color: '#cf3a36' }} />
  </Pressed>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    paddingRight: 12,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: '#eceef0',
  },
  label: { width: 110 },
  remove: { width: 44, height: 44, marginRight: -12, alignItems: 'center', justifyContent: 'center' },
});

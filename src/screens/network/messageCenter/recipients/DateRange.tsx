import dayjs from 'dayjs';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { Icon, Pressable, Text, ThemeVariables } from '@/ui/kit';
import { RemoveButton } from '../RemoveButton';

interface DateRangeProps {
  label?: string;
  toText?: string;
  start: string;
  end: string;
  withTime: boolean;
  onChange: (change: { start?: string; end?: string }) => void;
  onRemove: () => void;
}

export function DateRange({ label, toText, withTime, onChange, onRemove, ...range }: DateRangeProps) {
  const [openField, setOpenField] = useState<'start' | 'end'>();
  const field = (name: 'start' | 'end') => (
    <Pressable onPress={() => setOpenField(name)} style={styles.field}>
      <Text numberOfLines={1} style={{ flexShrink: 1 }}>
        {dayjs(range[name]).format(withTime ? 'MM-DD-YYYY h:mm A' : 'MM-DD-YYYY')}
      </Text>
      <Icon name="caret-down" xxs muted />
    </Pressable>
  );
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Text note style={{ flex: 1 }}>
          {label}
        </Text>
        <RemoveButton label={label} onPress={onRemove} />
      </View>
      <View style={styles.dates}>
        {field('start')}
        <Text note>{toText}</Text>
        {field('end')}
      </View>
      <DateDialog
        visible={!!openField}
        value={openField && range[openField]}
        title={t('screens.network.messageCenter.PickDate')}
        withTime={withTime}
        onConfirm={date => {
          setOpenField(undefined);
          onChange({ [openField!]: date.toISOString() });
        }}
        onCancel={() => setOpenField(undefined)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 12,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  line: { flexDirection: 'row', alignItems: 'center' },
  dates: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, paddingBottom: 8 },
  field: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
});

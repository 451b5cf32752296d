import { StyleSheet, View } from 'react-native';
import { FACILITY_STATUS } from '@/core/AppConstants';
import { t } from '@/i18n';
import { Pressable, Radio, Text } from '@/ui/kit';
import type { RainOutTexts } from './rainOut';

const OPTIONS = [
  { status: FACILITY_STATUS.NONE, text: 'none' },
  { status: FACILITY_STATUS.OPEN, text: 'open' },
  { status: FACILITY_STATUS.PENDING, text: 'pending' },
  { status: FACILITY_STATUS.CLOSED, text: 'closed' },
] as const;

interface StatusRowProps {
  status: number;
  texts: RainOutTexts;
  onChange: (status: number) => void;
}

export const StatusRow = ({ status, texts, onChange }: StatusRowProps) => (
  <View role="radiogroup" style={styles.row}>
    {OPTIONS.map(({ status: option, text }) => (
      <Pressable key={option} containsButtons onPress={() => onChange(option)} style={styles.option}>
        <Radio
          selected={status === option}
          onPress={() => onChange(option)}
          aria-label={t(`${texts}.${text}`)}
          hitSlop={6}
        />
        <Text numberOfLines={1} style={{ fontSize: 13 }}>
          {t(`${texts}.${text}`)}
        </Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', backgroundColor: '#fff' },
  option: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4, minHeight: 64 },
});

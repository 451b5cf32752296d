import { View } from 'react-native';
import { Text } from '@/ui/kit';

/** A value with its label. A report may contain a value of any type. */
export const ReportFact = ({ label, value, oneLine }: { label: string; value: unknown; oneLine?: boolean }) => (
  <View style={{ flexDirection: 'row', gap: 8 }}>
    <Text note style={{ width: 90 }}>
      {label}
    </Text>
    <Text xs numberOfLines={oneLine ? 1 : undefined} style={{ flex: 1, minWidth: 0 }}>{`${value ?? ''}`}</Text>
  </View>
);

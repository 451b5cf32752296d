import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, ThemeVariables } from '@/ui/kit';

interface MessageFactProps {
  label: string;
  value?: string | number;
  wide?: boolean;
  /** Shown instead of `value`, if the value is more than a text. */
  children?: ReactNode;
}

/** A row with a label and a value, for example the date of a message. */
export const MessageFact = ({ label, value, wide, children }: MessageFactProps) => (
  <View style={[styles.row, children !== undefined && { alignItems: 'flex-start' }]}>
    <Text note style={{ width: wide ? '50%' : 80, paddingVertical: 4 }}>
      {label}
    </Text>
    <View style={{ flex: 1 }}>{children ?? <Text>{value}</Text>}</View>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingVertical: 4,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
});

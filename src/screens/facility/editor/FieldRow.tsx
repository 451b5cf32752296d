import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Input, type InputProps, Text } from '@/ui/kit';

/** A row of an editor: a label, and the control at its right. */
export const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Text muted style={styles.label}>
      {label}
    </Text>
    {children}
  </View>
);

/** A row with a text field. */
export const FieldRow = ({ label, ...props }: InputProps & { label: string }) => (
  <Row label={label}>
    <Input {...props} style={styles.input} />
  </Row>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 12,
    backgroundColor: '#fff',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '#dfe2e5',
  },
  label: { flexShrink: 1, minWidth: 70, lineHeight: 18 },
  input: { flex: 1, minWidth: 0, textAlign: 'right' },
});

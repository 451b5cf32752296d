import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

/** A fact of a message beside its name. */
export const Fact = ({ label, value, wide }: { label: string; value?: string | number; wide?: boolean }) => (
  <View style={styles.row}>
    <Text note style={{ width: wide ? '50%' : 80 }}>
      {label}
    </Text>
    <Text style={{ flex: 1 }}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderBottomColor: '#eceef0',
  },
});

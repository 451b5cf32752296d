import { StyleSheet } from 'react-native';
import { Icon, Pressable, Text } from '@/ui/kit';

/** A row at the end of a list, with which staff add a record. */
export const AddRow = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable onPress={onPress} style={styles.row}>
    <Icon name="add" muted />
    <Text muted>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 56, gap: 6 },
});

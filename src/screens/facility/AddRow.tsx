import { StyleSheet } from 'react-native';
import { Icon, Pressed, Text } from '@/ui/kit';

/** The staff's way to add a record, at the place where it will stand. */
export const AddRow = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressed onPress={onPress} style={styles.row}>
    <Icon name="add" muted />
    <Text muted>{text}</Text>
  </Pressed>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 56, gap: 6 },
});

/*
 * Draws an icon and a text side by side, with a line below them.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, Text, ThemeVariables } from '@/ui/kit';

/** A fact, with an icon for its kind. */
export const IconRow = ({ icon, text }: { icon: string; text: string }) => (
  <View style={styles.row}>
    <Icon name={icon} muted style={styles.icon} />
    <Text style={{ flex: 1 }}>{text}</Text>
  </View>
);

/**
 * The icon's fixed width lines up the texts of stacked rows. A long text makes its row higher than
 * 44.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  icon: { fontSize: 22, width: 24, textAlign: 'center' },
});

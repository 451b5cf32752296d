import { StyleSheet, View } from 'react-native';
import { TeamPattern } from '@/images/TeamPattern';

/** How the server writes that a team has no colour. */
const NO_COLORS = ['', '--', 'No Color'];

/** The bar beside a team: its named pattern, else its colour, else room for one. */
export const TeamMark = ({ color = '', pattern }: { color?: string; pattern?: string }) => (
  <View style={styles.cell}>
    {pattern ? (
      <TeamPattern name={pattern} />
    ) : (
      !NO_COLORS.includes(color) && <View style={[styles.bar, { backgroundColor: color }]} />
    )}
  </View>
);

const styles = StyleSheet.create({ cell: { width: 15 }, bar: { width: 10, height: 32 } });

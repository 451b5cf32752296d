import { StyleSheet, View } from 'react-native';
import { TeamPattern } from '@/images/TeamPattern';

/** The server's values for a team without a color. */
const NO_COLORS = ['', '--', 'No Color'];

/** The bar beside a team, with its pattern or its color. A team with neither gets an empty space. */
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

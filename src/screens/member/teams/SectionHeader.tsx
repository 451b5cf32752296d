import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

interface SectionHeaderProps {
  title: string;
  date?: string;
  children?: ReactNode;
}

/** The line above a team's game or event. */
export const SectionHeader = ({ title, date, children }: SectionHeaderProps) => (
  <View style={styles.line}>
    <Text xs strong>
      {title}
    </Text>
    <Text note numberOfLines={1} style={styles.date}>
      {date}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  // On narrow phones, the score button of a playoff game moves to a line of its own.
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 8,
    rowGap: 4,
    minHeight: 32,
    paddingBottom: 4,
  },
  date: { flexGrow: 1 },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/kit';

interface ControlHeaderProps {
  title: string;
  date?: string;
  children?: ReactNode;
}

/** The line over a team's game or event. */
export const ControlHeader = ({ title, date, children }: ControlHeaderProps) => (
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
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32 },
  date: { flex: 1 },
});

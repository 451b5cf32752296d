import { StyleSheet } from 'react-native';
import { Text } from '@/ui/kit';

/** What the staff should know before the first member comes. */
export const Notice = ({ text, isWarning }: { text: string; isWarning?: boolean }) => (
  <Text style={[styles.notice, isWarning && styles.warning]}>{text}</Text>
);

const styles = StyleSheet.create({
  notice: { padding: 12, lineHeight: 20, color: '#31708f', backgroundColor: '#d9edf7' },
  warning: { color: '#3d2a05', backgroundColor: '#eea236' },
});

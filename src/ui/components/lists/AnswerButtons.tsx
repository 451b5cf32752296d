import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';

interface Answer {
  text: string;
  onPress: () => void;
  isBusy?: boolean;
}

/** The two answers to a request or an invitation, side by side. */
export const AnswerButtons = ({ accept, refuse }: { accept: Answer; refuse: Answer }) => (
  <View style={styles.row}>
    <LoadingButton success small isLoading={accept.isBusy} onPress={accept.onPress} style={styles.button}>
      {accept.text}
    </LoadingButton>
    <LoadingButton danger small isLoading={refuse.isBusy} onPress={refuse.onPress} style={styles.button}>
      {refuse.text}
    </LoadingButton>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, padding: 12, paddingTop: 0 },
  button: { flex: 1 },
});

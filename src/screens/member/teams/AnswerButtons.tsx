import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui/kit';

interface Answer {
  text: string;
  onPress: () => void;
}

/** The two answers to a request or an invitation, side by side. */
export const AnswerButtons = ({ accept, refuse }: { accept: Answer; refuse: Answer }) => (
  <View style={styles.row}>
    <Button success small onPress={accept.onPress} style={styles.button}>
      {accept.text}
    </Button>
    <Button danger small onPress={refuse.onPress} style={styles.button}>
      {refuse.text}
    </Button>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, padding: 12, paddingTop: 0 },
  button: { flex: 1 },
});

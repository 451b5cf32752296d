import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';

interface Answer {
  text: string;
  look: 'success' | 'primary' | 'danger';
  onPress: () => void;
  isBusy?: boolean;
}

/** The answers to a request or an invitation, side by side; while one is on its way, all of them rest. */
export const AnswerButtons = ({ answers }: { answers: Answer[] }) => (
  <View style={styles.row}>
    {answers.map(({ text, look, isBusy, onPress }) => (
      <LoadingButton
        key={look}
        small
        {...{ [look]: true }}
        isLoading={isBusy}
        disabled={answers.some(one => one.isBusy)}
        onPress={onPress}
        style={styles.button}
      >
        {text}
      </LoadingButton>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, padding: 12, paddingTop: 0 },
  button: { flex: 1 },
});

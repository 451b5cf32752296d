import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';

interface Answer {
  text: string;
  variant: 'success' | 'primary' | 'danger';
  onPress: () => void;
  isBusy?: boolean;
}

/** Buttons that answer a request or an invitation. While one answer is being sent, all of them are disabled. */
export const AnswerButtons = ({ answers }: { answers: Answer[] }) => (
  <View style={styles.row}>
    {answers.map(({ text, variant, isBusy, onPress }) => (
      <LoadingButton
        key={variant}
        small
        {...{ [variant]: true }}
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

import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { GameAttendanceStatus } from '../../shared/member/service';

interface Choice {
  answer: GameAttendanceStatus;
  text: 'no' | 'yes' | 'maybe';
  /** Where the note holds the number of these answers. */
  part: number;
  border: string;
  color: string;
}
const { danger, success } = AppColors.brand;
const CHOICES: Choice[] = [
  { answer: 'No', text: 'no', part: 1, border: danger, color: danger },
  { answer: 'Yes', text: 'yes', part: 0, border: success, color: success },
  { answer: 'Maybe', text: 'maybe', part: 2, border: AppColors.textGreyDark, color: AppColors.textPrimary },
];

interface RsvpLineProps {
  /** "yes|no|maybe|own answer" */
  note: string;
  /** An answer that the server has yet to take: it shows as chosen at once. */
  sending?: GameAttendanceStatus;
  onAnswer: (answer: GameAttendanceStatus) => void;
}

/** Who comes to the game, and the member's own answer. */
export function RsvpLine({ note, sending, onAnswer }: RsvpLineProps) {
  const parts = note.split('|');
  return (
    <View style={styles.line}>
      <Text note>{`${t('screens.member.teams.rsvp')} :`}</Text>
      <View style={styles.choices} role="radiogroup">
        {CHOICES.map(({ answer, text, part, border, color }) => {
          const isChosen = (sending ?? parts[3]) === answer;
          const gap = isChosen && answer === 'Yes' ? ' ' : '  ';
          return (
            <Pressable
              key={answer}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onAnswer(answer)}
              hitSlop={{ top: 6, bottom: 6 }}
              style={[styles.choice, isChosen && { borderColor: border }]}
            >
              <Text note numberOfLines={1} style={isChosen && { color }}>
                {`${parts[part] ?? ''}${gap}${t(`screens.member.teams.${text}`)}`}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // On a narrow phone the answers go below the label, so that all three stand side by side.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, marginTop: 10 },
  choices: { flexGrow: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 4, rowGap: 6 },
  choice: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: AppColors.textGrey,
    backgroundColor: '#fff',
  },
});

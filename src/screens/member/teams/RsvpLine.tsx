import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { GameAttendanceStatus } from '../../shared/member/service';

interface Choice {
  answer: GameAttendanceStatus;
  text: 'no' | 'yes' | 'maybe';
  /** The position of this answer's count in the note. */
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
  /** "yes|no|maybe|own answer": three counts, and the member's own answer. */
  note: string;
  /** The member's answer while it is pending. It is shown as chosen at once. */
  sending?: GameAttendanceStatus;
  onAnswer: (answer: GameAttendanceStatus) => void;
}

/** How many players come to the game, and the member's own answer. */
export function RsvpLine({ note, sending, onAnswer }: RsvpLineProps) {
  const parts = note.split('|');
  return (
    <View style={styles.line}>
      <Text note>{`${t('screens.member.teams.rsvp')} :`}</Text>
      <View style={styles.choices} role="radiogroup">
        {CHOICES.map(({ answer, text, part, border, color }) => {
          const isChosen = (sending ?? parts[3]) === answer;
          // On purpose: the chosen "Yes" is closer to its count.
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
  // On narrow phones, the answers move below the label, so that all three fit side by side.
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

import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { GameAttendanceStatus } from '../shared/member/service';

const TEXTS = 'screens.game.default';
/** In the order of the counts in `note`. */
const ANSWERS = [
  ['Yes', 'yes'],
  ['No', 'no'],
  ['Maybe', 'maybe'],
] as const;

interface AnswerRowProps {
  /** How many members have answered yes, no and maybe, and the member's own answer: "12|1|0|Yes". */
  note: string;
  /** The answer that is being sent. It is shown as chosen at once. */
  sending?: GameAttendanceStatus;
  onAnswer: (answer: GameAttendanceStatus) => void;
}

/** How many members come to the game, and buttons for the member's own answer. */
export function AnswerRow({ note, sending, onAnswer }: AnswerRowProps) {
  const parts = note.split('|').map(part => part.trim());
  return (
    <View style={styles.row}>
      <Text white xs>{`${t(`${TEXTS}.rsvp`)} :`}</Text>
      <View style={styles.answers} role="radiogroup">
        {ANSWERS.map(([answer, text], index) => {
          const isChosen = (sending ?? parts[3]) === answer;
          return (
            <Pressable
              key={answer}
              role="radio"
              aria-checked={isChosen}
              hitSlop={{ top: 8, bottom: 8 }}
              onPress={() => onAnswer(answer)}
              style={[styles.answer, isChosen && { borderColor: AppColors.textWhite }]}
            >
              <Text
                numberOfLines={1}
                style={{ fontSize: 12, color: isChosen ? AppColors.textWhite : AppColors.textWhite75 }}
              >
                {`${parts[index] ?? ''}  ${t(`${TEXTS}.${text}`)}`}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, height: 30, paddingHorizontal: 10 },
  answers: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 4 },
  answer: {
    flexShrink: 1,
    height: 26,
    justifyContent: 'center',
    paddingHorizontal: 7,
    borderWidth: 1,
    borderRadius: 13,
    borderColor: AppColors.textWhite54,
  },
});

import { View } from 'react-native';
import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { Text } from '@/ui/kit';
import { Section, type SignUpPart } from '../shared/signUp/details';
import { registrationQuestionsOf } from '../shared/signUp/records';
import { JerseyChoice } from './JerseyChoice';

/** The parts of the sign-up form that only players fill in. */

const TEXTS = 'screens.team.joinTeam';

export const JerseyNumber = ({ inputs, onChange }: SignUpPart) => (
  <JerseyChoice
    label={t(`${TEXTS}.jerseyNumber`)}
    value={inputs.jerseyNumber}
    onChange={jerseyNumber => onChange({ jerseyNumber })}
  />
);

/** The questions that the school asks all players. */
export function RegistrationQuestions({ vm, inputs, onChange, isChecked }: SignUpPart) {
  const questions = registrationQuestionsOf(vm);
  if (!questions.length) return null;
  return (
    <Section title={t(`${TEXTS}.customRegistrationQuestions`)}>
      {questions.map(({ id, questionsTitle, type, options }, index) => {
        const answer = inputs.registrationAnswers[index] ?? '';
        const change = (text: string | null) =>
          onChange({ registrationAnswers: Object.assign([...inputs.registrationAnswers], { [index]: text ?? '' }) });
        const isOpen = !answer.trim();
        return (
          <View key={id} style={{ paddingTop: 12 }}>
            <Text style={{ lineHeight: 20 }}>{questionsTitle}</Text>
            {type === 0 || !options ? (
              <TextRow
                accessibilityLabel={questionsTitle}
                isInvalid={isOpen}
                wasSubmitted={isChecked}
                value={answer}
                onChangeText={change}
              />
            ) : (
              <PickerRow
                value={answer || null}
                isMissing={isChecked && isOpen}
                prompt={t(`${TEXTS}.select`)}
                options={options.split('@').map(option => ({ label: option, value: option }))}
                onChange={change}
              />
            )}
          </View>
        );
      })}
    </Section>
  );
}

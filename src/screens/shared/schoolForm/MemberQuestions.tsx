import type { ReactNode } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { Card, Text } from '@/ui/kit';
import type { DropdownQuestion, TextQuestion } from './records';

interface MemberQuestionsProps {
  textQuestions?: TextQuestion[] | null;
  dropdownQuestions?: DropdownQuestion[] | null;
  renderInput: (question: TextQuestion) => ReactNode;
  onChoose: (question: DropdownQuestion, answer: string) => void;
  /** Whether to mark the question, because it has no answer. */
  isMissing?: (question: DropdownQuestion) => boolean;
}

/**
 * A school's questions to its members: first those with a text field, then those with a list of answers. If such a list
 * is empty, the question gets a text field too.
 */
export function MemberQuestions(props: MemberQuestionsProps) {
  const { renderInput, onChoose, isMissing } = props;
  const textQuestions = props.textQuestions ?? [];
  const dropdownQuestions = props.dropdownQuestions ?? [];
  const count = textQuestions.length + dropdownQuestions.length;
  const card = (id: string, number: number, question: string, control: ReactNode) => (
    <View key={id} style={{ paddingTop: 14, gap: 8 }}>
      <Text muted>{`${t('screens.me.editMembership.question')} ${number}/${count}:`}</Text>
      <Card style={{ paddingHorizontal: 14, paddingTop: 12 }}>
        <Text style={{ lineHeight: 20 }}>{question}</Text>
        {control}
      </Card>
    </View>
  );
  return (
    <>
      {textQuestions.map((question, index) => card(question.id, index + 1, question.question, renderInput(question)))}
      {dropdownQuestions.map((question, index) =>
        card(
          question.id,
          textQuestions.length + index + 1,
          question.question,
          question.options?.length ? (
            <PickerRow
              value={question.selectedValue ?? null}
              isPreset
              isMissing={isMissing?.(question)}
              onChange={answer => answer !== null && onChoose(question, answer)}
              options={question.options.map(option => ({ label: option, value: option }))}
            />
          ) : (
            renderInput(question)
          ),
        ),
      )}
    </>
  );
}

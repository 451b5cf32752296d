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
  /** Marks a choice that was left open. */
  isMissing?: (question: DropdownQuestion) => boolean;
}

/**
 * What a school asks of its members: first what they answer in their own words, then what they choose. Where the school
 * has named nothing to choose from, they answer in their own words too.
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

import { View } from 'react-native';
import { t } from '@/i18n';
import { Item, Text } from '@/ui/kit';
import { Picker } from '../picker/Picker';
import { TextRow } from './TextRow';

/** A question that a school asks on its member forms. */
export interface CustomQuestion {
  id: string;
  title: string;
  /** 1 is a choice from `values`. Any other type, and a choice without values, is free text. */
  type: number;
  values?: string[] | null;
}

export interface CustomAnswer {
  id: string;
  answer: string;
  /** The member has tried to send the form without this answer. */
  isMissing?: boolean;
}

const CHOICE = 1;

/** The answers to start with. A choice starts with its first value. */
export const answersOf = (questions?: CustomQuestion[] | null): CustomAnswer[] =>
  (questions ?? []).map(({ id, type, values }) => ({ id, answer: (type === CHOICE && values?.[0]) || '' }));

export const markMissing = (answers: CustomAnswer[]): CustomAnswer[] =>
  answers.map(answer => ({ ...answer, isMissing: !answer.answer }));

export interface CustomQuestionsProps {
  questions?: CustomQuestion[] | null;
  answers: CustomAnswer[];
  /** Shown in an empty field for free text. */
  placeholder?: string;
  onChange: (answers: CustomAnswer[]) => void;
  /** Called when the keyboard's return key is pressed. */
  onSubmit?: () => void;
}

export const CustomQuestions = ({ questions, answers, placeholder, onChange, onSubmit }: CustomQuestionsProps) => (
  <>
    {(questions ?? []).map(({ id, title, type, values }, index) => {
      const { answer = '', isMissing = false } = answers[index] ?? {};
      const change = (next: string) =>
        onChange(answers.map((one, at) => (at === index ? { ...one, answer: next } : one)));
      return (
        <View key={id} style={{ paddingTop: 10 }}>
          <Text muted>{title}:</Text>
          {type === CHOICE && values?.length ? (
            <Item>
              <Picker selectedValue={answer} iosHeader={title} onValueChange={change}>
                {values.map(value => (
                  <Picker.Item key={value} label={value} value={value} />
                ))}
              </Picker>
            </Item>
          ) : (
            <TextRow
              value={answer}
              placeholder={placeholder ?? t('screens.registerDetail.enterAnswer')}
              accessibilityLabel={title}
              isInvalid={!answer}
              wasSubmitted={isMissing}
              onChangeText={change}
              returnKeyType="next"
              onSubmitEditing={onSubmit}
            />
          )}
        </View>
      );
    })}
  </>
);

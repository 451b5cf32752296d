import { View } from 'react-native';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { type CustomAnswer, CustomQuestions } from '@/ui/components/inputs/CustomQuestions';
import { Text } from '@/ui/kit';
import type { FormTexts, SchoolFormVm } from './records';

interface SchoolQuestionsProps {
  vm: SchoolFormVm;
  texts: FormTexts;
  /** The greatest height of the school's note above the questions. */
  noteHeight?: number;
  answers: CustomAnswer[];
  onChange: (answers: CustomAnswer[]) => void;
  onSubmit: () => void;
}

/** The school's own questions, below its note about them. */
export function SchoolQuestions({ vm, texts, noteHeight = 120, ...answers }: SchoolQuestionsProps) {
  const questions = vm.customizedQuestions ?? [];
  if (questions.length === 0) return null;
  return (
    <View style={{ paddingTop: 16 }}>
      <Text strong>{t(`${texts}.customQuestion`)}</Text>
      {vm.customRegistrationInfo ? (
        <AutoHeightWebView source={{ html: vm.customRegistrationInfo }} maxHeight={noteHeight} />
      ) : null}
      <CustomQuestions questions={questions} {...answers} />
    </View>
  );
}

import { View } from 'react-native';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { ListItem, Radio, Text } from '@/ui/kit';
import { DotIndicator } from './DotIndicator';
import type { QuizAnswer, QuizQuestion } from './quiz';

interface QuestionPageProps {
  question: QuizQuestion;
  /** Counted from 1. */
  number: number;
  total: number;
  chosen?: QuizAnswer['id'];
  onChoose: (answer: QuizAnswer) => void;
}

/** A question of a quiz with its answers to choose from. */
export const QuestionPage = ({ question, number, total, chosen, onChoose }: QuestionPageProps) => (
  <>
    <DotIndicator totalCount={total} currentIndex={number - 1} />
    <ListHeader text={`${t('screens.league.takeQuiz.question')}${number}`} />
    <ListItem>
      <Text style={{ flex: 1, lineHeight: 20 }}>{question.text}</Text>
    </ListItem>
    <View role="radiogroup" aria-label={question.text}>
      {Object.values(question.answers).map(answer => (
        <ListItem
          key={answer.id}
          role="radio"
          aria-checked={answer.id === chosen}
          aria-label={answer.text}
          onPress={() => onChoose(answer)}
          style={{ gap: 12 }}
        >
          <View pointerEvents="none">
            <Radio selected={answer.id === chosen} focusable={false} aria-hidden />
          </View>
          <Text style={{ flex: 1, lineHeight: 20 }}>{answer.text}</Text>
        </ListItem>
      ))}
    </View>
  </>
);

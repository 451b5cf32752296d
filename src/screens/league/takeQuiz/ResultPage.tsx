import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Button, Card, H3, Icon, Text } from '@/ui/kit';
import { ThemeVariables as v } from '@/ui/kit/variables';
import { type Answers, type QuizQuestion, type QuizVm, rightAnswerOf, type SubmitQuizResponse } from './quiz';

const TEXTS = 'screens.league.takeQuiz';

interface ResultPageProps {
  quiz: QuizVm;
  result: SubmitQuizResponse;
  answers: Answers;
  onReread: () => void;
}

/** The result of a quiz, and the right answers if the member may see them. */
export function ResultPage({ quiz, result, answers, onReread }: ResultPageProps) {
  const [isReviewOpen, setReviewOpen] = useState(false);
  const { isPassed, correctQuestionNum, totalQuestionNum: totalNum, minCorrectQuestionNum: needQuestionCount } = result;
  return (
    <>
      <Card style={styles.card}>
        <H3 center>{t(`${TEXTS}.quizResult`, { quizName: quiz.name })}</H3>
        <Text center success={isPassed} danger={!isPassed} style={{ lineHeight: 20 }}>
          {isPassed
            ? t(`${TEXTS}.passQuizTIp`, { correctQuestionNum, totalNum })
            : t(`${TEXTS}.notPassQuizTIp`, { correctQuestionNum, totalNum, needQuestionCount })}
        </Text>
        <Button full primary bordered onPress={onReread}>
          <Text center style={{ flexShrink: 1 }}>
            {t(`${TEXTS}.seeQuizDetail`)}
          </Text>
        </Button>
        {result.showCorrectAnswer && !isReviewOpen && (
          <Button full success onPress={() => setReviewOpen(true)}>
            {t(`${TEXTS}.showCorrectAnswers`)}
          </Button>
        )}
      </Card>
      {isReviewOpen &&
        Object.values(quiz.questions).map((question, index) => (
          <AnswerReview
            key={question.id}
            question={question}
            number={index + 1}
            chosen={answers[question.id]}
            right={rightAnswerOf(result, question)}
          />
        ))}
    </>
  );
}

type AnswerId = Answers[string] | undefined;
interface AnswerReviewProps {
  question: QuizQuestion;
  number: number;
  chosen: AnswerId;
  right: AnswerId;
}

const isSame = (one: AnswerId, other: AnswerId) => one !== undefined && String(one) === String(other);

function AnswerReview({ question, number, chosen, right }: AnswerReviewProps) {
  const color = isSame(chosen, right) ? v.brandSuccess : v.brandDanger;
  return (
    <View style={[styles.review, { borderColor: color, backgroundColor: color }]}>
      <Text lg white style={{ padding: 10 }}>{`#${number}: ${question.text}`}</Text>
      <View style={styles.answers}>
        {Object.values(question.answers).map(({ id, text }) => {
          const isRight = isSame(id, right);
          const look = { color: isRight ? v.brandSuccess : v.brandDanger };
          return (
            <View key={id} style={styles.answer}>
              <View style={{ width: 20 }}>
                {isSame(id, chosen) && <Icon name={isRight ? 'checkmark' : 'close'} xxs style={look} />}
              </View>
              <Text style={[{ flex: 1 }, look, !isRight && { textDecorationLine: 'line-through' }]}>{text}</Text>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 14 },
  review: { borderWidth: 1, borderRadius: 4, overflow: 'hidden' },
  answers: { padding: 10, gap: 8, backgroundColor: '#fff' },
  answer: { flexDirection: 'row', alignItems: 'center' },
});

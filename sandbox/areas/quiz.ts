import { CODES } from '../../src/core/AppConstants';
import type { QuizVm, SubmitQuizResponse } from '../../src/screens/league/takeQuiz/quiz';
import { db, sportOf } from '../db';
import type { League } from '../db/records';
import { ApiError, type Context, get, post } from '../router';

/** Players of this league have to pass a quiz about its rules. */
const QUIZ_LEAGUE = 'l12';
const PASS_MARK = 2;
const QUESTIONS = [
  { text: 'How many players does a team have on the sand?', answers: ['Two', 'Four', 'Six'], right: 1 },
  { text: 'The ball touches the line. What is it?', answers: ['In', 'Out', 'Played again'], right: 0 },
  { text: 'Who calls a touch of the net?', answers: ['The captain', 'The home team', 'Whoever touched it'], right: 2 },
].map(({ answers, right, ...question }, index) => ({
  ...question,
  id: `rule${index + 1}`,
  answers: Object.fromEntries(answers.map((text, place) => [place, { id: `${index + 1}${place}`, text }])),
  right: `${index + 1}${right}`,
}));

const quizLeague = ({ league, team }: Context['input']): League =>
  db.leagues.get(league || db.teams.get(team).leagueId);

/** Returns true if the league has a quiz that the member has not passed yet. */
export const needsQuiz = (memberId: string, league: League) =>
  league.id === QUIZ_LEAGUE &&
  db.quizResults.where(result => result.memberId === memberId && result.isPassed).length === 0;

/** If the league has a quiz, throws unless the request names a result with which this member has passed. */
export function requireQuiz({ input, requireMember }: Context, league: League) {
  if (league.id !== QUIZ_LEAGUE) return;
  const result = db.quizResults.find(input.quizresult ?? input.quizResultId);
  if (result?.memberId !== requireMember().id || !result.isPassed) {
    throw new ApiError(CODES.NEED_PASS_QUIZ, 'Please pass the quiz first.');
  }
}

export const quiz = [
  get('/me/views/takequiz', (context): QuizVm => {
    context.requireMember();
    const league = quizLeague(context.input);
    return {
      id: league.id,
      name: `Rules of ${league.name}`,
      instruction: `Answer ${PASS_MARK} of ${QUESTIONS.length} questions right. You can try as often as you like.`,
      rules: [{ name: 'House rules', url: `${context.origin}/spa/portal/termscondition` }],
      video: '',
      showSkipButton: context.isStaff(sportOf(league).networkId),
      questions: Object.fromEntries(QUESTIONS.map(({ right: _secret, ...question }, index) => [index, question])),
    };
  }),

  post('/me/submitquiz', (context): SubmitQuizResponse => {
    const { id: memberId } = context.requireMember();
    const { isSkipQuiz = false, questionResult = {} } = context.input;
    if (isSkipQuiz) context.requireStaff(sportOf(quizLeague(context.input)).networkId);
    const correctQuestionNum = QUESTIONS.filter(({ id, right }) => questionResult[id] === right).length;
    const isPassed = isSkipQuiz || correctQuestionNum >= PASS_MARK;
    const result = db.quizResults.add({ id: db.quizResults.nextNumber(), memberId, isPassed });
    return {
      isPassed,
      quizResultId: result.id,
      isSkipQuiz,
      correctQuestionNum,
      totalQuestionNum: QUESTIONS.length,
      minCorrectQuestionNum: PASS_MARK,
      showCorrectAnswer: true,
      rightAnswers: Object.fromEntries(QUESTIONS.map(({ id, right }) => [id, right])),
    };
  }),
];

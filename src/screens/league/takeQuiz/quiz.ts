import { replaceHttpToFitHttpsInHtml } from '@/core/utils';

type Id = string | number;

export interface QuizAnswer {
  id: Id;
  text: string;
}

export interface QuizQuestion {
  id: Id;
  text: string;
  answers: Record<number, QuizAnswer>;
}

export interface QuizVm {
  id: Id;
  name: string;
  instruction?: string;
  rules?: { name: string; url: string }[] | null;
  /** Markup that embeds a player. */
  video?: string | null;
  showSkipButton?: boolean;
  /** By their numbers, which is also the order of `Object.values`. */
  questions: Record<number, QuizQuestion>;
}

export interface SubmitQuizResponse {
  isPassed: boolean;
  quizResultId: Id;
  isSkipQuiz: boolean;
  correctQuestionNum: number;
  totalQuestionNum: number;
  minCorrectQuestionNum: number;
  showCorrectAnswer?: boolean;
  /** The right answer's id by the question's. */
  rightAnswers?: Record<string, Id> | null;
}

/** The chosen answer's id by the question's. */
export type Answers = Record<string, Id>;

/** What the server reads as no answer. */
const NONE = '-1';

/** The API client respells the names in a plain record; those of this one are ids. */
class QuestionResult {
  [questionId: string]: Id;
  constructor(answers: Answers) {
    Object.assign(this, answers);
  }
}

export const answeredQuiz = ({ id, questions }: QuizVm, answers: Answers) => ({
  quizId: id,
  isSkipQuiz: false,
  questionResult: new QuestionResult(
    Object.fromEntries(Object.values(questions).map(question => [question.id, answers[question.id] ?? NONE])),
  ),
});

export const skippedQuiz = ({ id }: QuizVm) => ({ quizId: id, isSkipQuiz: true, questionResult: {} });

export type QuizInVO = ReturnType<typeof answeredQuiz | typeof skippedQuiz>;

const spelling = (id: Id) =>
  String(id)
    .replace(/[^\p{L}\p{N}]/gu, '')
    .toLowerCase();

/** The right answer's id. The API client has respelt the questions' ids in the reply. */
export const rightAnswerOf = ({ rightAnswers }: SubmitQuizResponse, question: QuizQuestion) =>
  Object.entries(rightAnswers ?? {}).find(([id]) => spelling(id) === spelling(question.id))?.[1];

/** The page of the player that a piece of markup embeds: the markup itself is shown without anything that runs. */
export function playerAddress(markup?: string | null): string | undefined {
  const [, address] =
    /<(?:iframe|video|source|embed)\b[^>]*?\ssrc\s*=\s*["']([^"']+)/i.exec(replaceHttpToFitHttpsInHtml(markup)) ?? [];
  return address?.replace(/^\/\//, 'https://').replaceAll('&amp;', '&');
}

/** With the tags that are opened right before it: a wrapper may keep room for the player, which would stay empty. */
const PLAYER =
  /(?:<(?!\/|(?:img|iframe|video|embed)\b)[^<>]*>\s*)*(<(?:iframe|video)\b.*?<\/(?:iframe|video)>|<embed\b[^>]*>)/is;

/** The players that a piece of markup embeds and the words and pictures around them, in their order. */
export const videoParts = (markup?: string | null): string[] =>
  (markup ?? '')
    .split(PLAYER)
    .filter(part => playerAddress(part) || part.replace(/<style\b.*?<\/style>|<(?!img\b)[^>]*>|&nbsp;/gis, '').trim());

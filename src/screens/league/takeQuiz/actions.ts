import { endpoint, get, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { QuizInVO, QuizVm, SubmitQuizResponse } from './quiz';

const quizParameters = (leagueId = '', teamId = '') =>
  `league=${encodeURIComponent(leagueId)}&team=${encodeURIComponent(teamId)}`;

const getQuizVM = endpoint((leagueId: string | undefined, teamId: string | undefined) =>
  get<QuizVm>(`/me/views/takequiz?${quizParameters(leagueId, teamId)}`, {}),
);

const submitQuiz = endpoint((leagueId: string | undefined, teamId: string | undefined, vo: QuizInVO) =>
  post<SubmitQuizResponse>(`/me/submitquiz?${quizParameters(leagueId, teamId)}`, vo),
);

export const takeQuiz = defineSlice(
  'screens.league.takeQuiz',
  { ...emptySlice<QuizVm>(), submitQuizResponse: null as SubmitQuizResponse | null },
  {
    loadScreenView: commonView(),
    getVM: query(getQuizVM, {
      skipsAccountCheck: true,
      // A background load doesn't replace the questions, because the user may be answering them.
      done: (state, { data, start }) => (start.isBackground ? state : { ...state, viewModel: data }),
    }),
    submitQuiz: operation(submitQuiz, { done: (state, { data }) => ({ ...state, submitQuizResponse: data }) }),
  },
);

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { QuizInVO, QuizVm, SubmitQuizResponse } from './quiz';

const quizParameters = (leagueId = '', teamId = '') =>
  `league=${encodeURIComponent(leagueId)}&team=${encodeURIComponent(teamId)}`;

const getQuizVM = (
  leagueId: string | undefined,
  teamId: string | undefined,
  onSuccess: OnSuccess<QuizVm>,
  onFailure: OnFailure,
) => ApiService.get(`/me/views/takequiz?${quizParameters(leagueId, teamId)}`, {}, onSuccess, onFailure);

const submitQuiz = (
  leagueId: string | undefined,
  teamId: string | undefined,
  vo: QuizInVO,
  onSuccess: OnSuccess<SubmitQuizResponse>,
  onFailure: OnFailure,
) => ApiService.post(`/me/submitquiz?${quizParameters(leagueId, teamId)}`, vo, onSuccess, onFailure);

export const takeQuiz = defineSlice(
  'screens.league.takeQuiz',
  { ...emptySlice<QuizVm>(), submitQuizResponse: null as SubmitQuizResponse | null },
  {
    loadScreenView: commonView(),
    getVM: query(getQuizVM, {
      skipsAccountCheck: true,
      // Whoever has begun answers the questions that they began with.
      done: (state, { data, start }) => (start.isBackground ? state : { ...state, viewModel: data }),
    }),
    submitQuiz: operation(submitQuiz, {
      skipsAccountCheck: true,
      done: (state, { data }) => ({ ...state, submitQuizResponse: data }),
    }),
  },
);

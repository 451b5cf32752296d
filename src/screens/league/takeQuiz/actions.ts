import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading, operation } from '@/core/store/slice';
import type { QuizInVO, QuizVm, SubmitQuizResponse } from './quiz';

const query = (leagueId = '', teamId = '') =>
  `league=${encodeURIComponent(leagueId)}&team=${encodeURIComponent(teamId)}`;

const getQuizVM = (
  leagueId: string | undefined,
  teamId: string | undefined,
  onSuccess: OnSuccess<QuizVm>,
  onFailure: OnFailure,
) => ApiService.get(`/me/views/takequiz?${query(leagueId, teamId)}`, {}, onSuccess, onFailure);

const submitQuiz = (
  leagueId: string | undefined,
  teamId: string | undefined,
  vo: QuizInVO,
  onSuccess: OnSuccess<SubmitQuizResponse>,
  onFailure: OnFailure,
) => ApiService.post(`/me/submitquiz?${query(leagueId, teamId)}`, vo, onSuccess, onFailure);

export const takeQuiz = defineSlice(
  'screens.league.takeQuiz',
  { ...emptySlice<QuizVm>(), submitQuizResponse: null as SubmitQuizResponse | null },
  {
    loadScreenView: commonView(),
    getVM: loading(getQuizVM, {
      ignoresDemands: true,
      // Whoever has begun answers the questions that they began with.
      done: (state, { data, start }) => (start.isQuiet ? state : { ...state, viewModel: data }),
    }),
    submitQuiz: operation(submitQuiz, {
      ignoresDemands: true,
      done: (state, { data }) => ({ ...state, submitQuizResponse: data }),
    }),
  },
);

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { AppFeedbackReport } from './report';

export interface FeedbackInitVm {
  /** 0: not yet; -1: put off; anything else: the member has answered. */
  isMemberRespondFeedback: number;
  lastActionTime?: string;
  enableOnlineChat?: boolean;
}

const FeedbackPromptService = {
  initFeedback(onSuccess: OnSuccess<FeedbackInitVm>, onFailure: OnFailure) {
    ApiService.get('/v3/me/initfeedback', {}, onSuccess, onFailure);
  },
  reportFeedback(report: AppFeedbackReport, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/me/reportappfeedback', { ...report }, onSuccess, onFailure);
  },
};

export const Step = { RATING: 0, FEEDBACK: 1, STORE: 2 } as const;

const prefix = 'screens.feedbackPromptView';
const screenState = {
  showModal: false,
  viewMode: Step.RATING as number,
  feedbackContent: '',
  /** The stars chosen, 1 to 5. */
  rating: 0,
};
type ScreenState = typeof screenState;

export const feedbackPrompt = defineSlice(
  prefix,
  { ...emptySlice<FeedbackInitVm>(), screenState },
  {
    initFeedback: query(FeedbackPromptService.initFeedback, {
      done: (state: any, { data }) => ({ ...state, viewModel: data }),
    }),
    reportFeedback: operation(FeedbackPromptService.reportFeedback, { args: vo => ({ vo }) }),
  },
  {
    [`${prefix}.changeScreenState`]: (state, { data }) => ({
      ...state,
      screenState: { ...state.screenState, ...data },
    }),
  },
);

export const changeScreenState = (data: Partial<ScreenState>) => ({ type: `${prefix}.changeScreenState`, data });

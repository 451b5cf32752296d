/*
 * Defines the store slice behind the rating prompt: two server calls and the state of the dialog.
 * The reply of `initFeedback` becomes `viewModel`, while `changeScreenState` edits `screenState`
 * without a request. `reportFeedback` attaches the sent report as `vo`, which the view reads when
 * the server refuses it.
 */
import { endpoint, get, post } from '@/core/api/endpoint';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { AppFeedbackReport } from './report';

export interface FeedbackInitVm {
  /** 0: not yet; -1: put off; anything else: the member has answered. */
  isMemberRespondFeedback: number;
  /**
   * `isRatingDue` reads this only after an answer of -1, and then waits until 30 days have passed.
   */
  lastActionTime?: string;
  enableOnlineChat?: boolean;
}

const FeedbackPromptService = {
  initFeedback: endpoint(() => get<FeedbackInitVm>('/v3/me/initfeedback', {})),
  reportFeedback: endpoint((report: AppFeedbackReport) => post('/v3/me/reportappfeedback', { ...report })),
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
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
    reportFeedback: operation(FeedbackPromptService.reportFeedback, { args: vo => ({ vo }) }),
  },
  {
    // Merges only the given fields, so hiding the dialog keeps the stars and the text for a retry.
    [`${prefix}.changeScreenState`]: (state, { data }) => ({
      ...state,
      screenState: { ...state.screenState, ...data },
    }),
  },
);

export const changeScreenState = (data: Partial<ScreenState>) => ({ type: `${prefix}.changeScreenState`, data });

import type { FeedbackInitVm } from '../../src/ads/feedback/actions';
import { ApiError, get, post } from '../router';

const LATER = -1;

/** Each member's last answer to the app's rating prompt. */
const answers = new Map<string, { rating: number; feedbackContent: string; time: Date }>();

export const feedback = [
  get('/v3/me/initfeedback', (context): FeedbackInitVm => {
    const answer = answers.get(context.requireMember().id);
    return {
      isMemberRespondFeedback: answer ? (answer.rating === LATER ? LATER : 1) : 0,
      lastActionTime: answer?.time.toISOString() ?? '',
      enableOnlineChat: true,
    };
  }),

  post('/v3/me/reportappfeedback', context => {
    const member = context.requireMember();
    const { rating, feedbackContent = '' } = context.input;
    if (![LATER, 1, 2, 3, 4, 5].includes(rating)) throw new ApiError(1, 'A rating has one to five stars.');
    answers.set(member.id, { rating, feedbackContent: String(feedbackContent), time: new Date() });
  }),
];

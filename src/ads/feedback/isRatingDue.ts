import dayjs from 'dayjs';
import { AppFeedbackHelper } from '../AppFeedbackHelper';
import type { FeedbackInitVm } from './actions';

const isPast = (start: string | undefined, days: number) => dayjs(start).add(days, 'day').isBefore(dayjs());

/**
 * Returns true if the member has used the app for a while and has not answered yet. After "Maybe Later", the prompt
 * waits for a month.
 */
export function isRatingDue({ isMemberRespondFeedback: answer, lastActionTime }: FeedbackInitVm): boolean {
  const { firstOpenDate, appOpenTimes } = AppFeedbackHelper;
  if (!firstOpenDate || (appOpenTimes <= 10 && !isPast(firstOpenDate, 7))) return false;
  return answer === 0 || (answer === -1 && isPast(lastActionTime, 30));
}

import dayjs from 'dayjs';
import { AppFeedbackHelper } from '../AppFeedbackHelper';
import type { FeedbackInitVm } from './actions';

const isPast = (start: string | undefined, days: number) => dayjs(start).add(days, 'day').isBefore(dayjs());

/** Whether the member has used the app long enough to judge it, and has not answered or was last asked long ago. */
export function isRatingDue({ isMemberRespondFeedback: answer, lastActionTime }: FeedbackInitVm): boolean {
  const { firstOpenDate, appOpenTimes } = AppFeedbackHelper;
  if (!firstOpenDate || (appOpenTimes <= 10 && !isPast(firstOpenDate, 7))) return false;
  return answer === 0 || (answer === -1 && isPast(lastActionTime, 30));
}

import { t } from '@/i18n';
import { isEndBeforeStart, isTime } from '../editor/halfHours';
import type { OpenHours } from './actions';

const TEXTS = 'screens.facility.editFacility';

/** Whether an open day has no start time or no end time. */
export const lacksTime = ({ isClosed, startTimeShortString: start, endTimeShortString: end }: OpenHours): boolean =>
  !isClosed && !(isTime(start) && isTime(end));

/** Why the opening hours of a week can't be saved: one message for each day that is wrong. */
export const hoursProblems = (week: OpenHours[]): string[] =>
  week.flatMap(day => {
    if (day.isClosed) return [];
    if (lacksTime(day)) return [t(`${TEXTS}.incompleteOpenHours`)];
    return isEndBeforeStart(day.startTimeShortString, day.endTimeShortString) ? [t(`${TEXTS}.invalidOpenHours`)] : [];
  });

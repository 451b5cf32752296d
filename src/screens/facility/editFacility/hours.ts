import { t } from '@/i18n';
import { areReversed, isTime } from '../editor/halfHours';
import type { OpenHours } from './actions';

const TEXTS = 'screens.facility.editFacility';

/** Whether a day is open without saying when. */
export const lacksTime = ({ isClosed, startTimeShortString: start, endTimeShortString: end }: OpenHours): boolean =>
  !isClosed && !(isTime(start) && isTime(end));

/** What keeps the opening hours of a week from being saved, a line for each day that is wrong. */
export const hoursProblems = (week: OpenHours[]): string[] =>
  week.flatMap(day => {
    if (day.isClosed) return [];
    if (lacksTime(day)) return [t(`${TEXTS}.incompleteOpenHours`)];
    return areReversed(day.startTimeShortString, day.endTimeShortString) ? [t(`${TEXTS}.invalidOpenHours`)] : [];
  });

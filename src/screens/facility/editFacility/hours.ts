import { t } from '@/i18n';
import { areReversed, isTime } from '../editor/halfHours';
import type { OpenHours } from './actions';

const TEXTS = 'screens.facility.editFacility';

/** What keeps the opening hours of a week from being saved, a line for each day that is wrong. */
export const hoursProblems = (week: OpenHours[]): string[] =>
  week.flatMap(({ isClosed, startTimeShortString: start, endTimeShortString: end }) => {
    if (isClosed) return [];
    if (!isTime(start) || !isTime(end)) return [t(`${TEXTS}.incompleteOpenHours`)];
    return areReversed(start, end) ? [t(`${TEXTS}.invalidOpenHours`)] : [];
  });

import { t, tEnglish } from '@/i18n';
import type { FormTexts, StatusOption } from './records';

/** Stored by the server, so it is English whatever the device's language. */
export const NO_GRAD_YEAR = tEnglish('screens.registerDetail.none');

const MEMBER_FORM = 'screens.network.joinNetwork';
/** The month with whose first day a school year ends: the server counts differently for those who register themselves. */
const lastMonthOf = (form: FormTexts) => (form === 'screens.registerDetail' ? 6 : 5);

/** The year in which the running school year ends: from the second day of its last month on, the next one counts. */
function schoolYear(lastMonth: number, today: Date): number {
  const month = today.getMonth() - lastMonth;
  return today.getFullYear() + (month > 0 || (month === 0 && today.getDate() >= 2) ? 1 : 0);
}

export function gradYearOf({ yearsUntilGrad }: StatusOption, form: FormTexts, today = new Date()): string {
  return yearsUntilGrad ? String(schoolYear(lastMonthOf(form), today) + yearsUntilGrad) : NO_GRAD_YEAR;
}

const YEARS_LEFT: Record<string, number> = { Freshman: 3, Sophomore: 2, Junior: 1, Senior: 0, 'Grad Student': 1 };

/** The same for a member's stored status, which comes without the years. */
export function gradYearOfStatus(status: string, today = new Date()): string {
  if (status === 'NoneAA') return tEnglish('screens.me.editMembership.gradYear');
  const yearsLeft = YEARS_LEFT[status];
  return yearsLeft === undefined ? NO_GRAD_YEAR : String(schoolYear(lastMonthOf(MEMBER_FORM), today) + yearsLeft);
}

/** The years to choose from, and the one of the status where it lies further ahead. */
export function gradYears(chosen: string | null, today = new Date()): { label: string; value: string }[] {
  const years = Array.from({ length: 7 }, (_, index) => String(today.getFullYear() + index));
  if (chosen && chosen !== NO_GRAD_YEAR && !years.includes(chosen)) years.push(chosen);
  return [
    ...years.map(year => ({ label: year, value: year })),
    { label: t('screens.registerDetail.none'), value: NO_GRAD_YEAR },
  ];
}

import { t, tEnglish } from '@/i18n';
import type { FormTexts, StatusOption } from './records';

/** Always in English, because the server stores it. */
export const NO_GRAD_YEAR = tEnglish('screens.registerDetail.none');

const MEMBER_FORM = 'screens.network.joinNetwork';
/**
 * The month on whose first day a school year ends: 6 is July, 5 is June. The server uses July only for people who
 * register themselves.
 */
const lastMonthOf = (form: FormTexts) => (form === 'screens.registerDetail' ? 6 : 5);

/** The year in which the current school year ends. The next school year begins on the second day of `lastMonth`. */
function schoolYear(lastMonth: number, today: Date): number {
  const month = today.getMonth() - lastMonth;
  return today.getFullYear() + (month > 0 || (month === 0 && today.getDate() >= 2) ? 1 : 0);
}

export function gradYearOf({ yearsUntilGrad }: StatusOption, form: FormTexts, today = new Date()): string {
  return yearsUntilGrad ? String(schoolYear(lastMonthOf(form), today) + yearsUntilGrad) : NO_GRAD_YEAR;
}

const YEARS_LEFT: Record<string, number> = { Freshman: 3, Sophomore: 2, Junior: 1, Senior: 0, 'Grad Student': 1 };

/** The graduation year for a member's stored status, which the server sends without `yearsUntilGrad`. */
export function gradYearOfStatus(status: string, today = new Date()): string {
  if (status === 'NoneAA') return tEnglish('screens.me.editMembership.gradYear');
  const yearsLeft = YEARS_LEFT[status];
  return yearsLeft === undefined ? NO_GRAD_YEAR : String(schoolYear(lastMonthOf(MEMBER_FORM), today) + yearsLeft);
}

/** The years to choose from. The chosen year is always one of them, even if it is later than the others. */
export function gradYears(chosen: string | null, today = new Date()): { label: string; value: string }[] {
  const years = Array.from({ length: 7 }, (_, index) => String(today.getFullYear() + index));
  if (chosen && chosen !== NO_GRAD_YEAR && !years.includes(chosen)) years.push(chosen);
  return [
    ...years.map(year => ({ label: year, value: year })),
    { label: t('screens.registerDetail.none'), value: NO_GRAD_YEAR },
  ];
}

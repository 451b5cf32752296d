import { t, tEnglish } from '@/i18n';
import type { FormTexts, StatusOption } from './records';

/** Stored by the server, so it is English whatever the device's language. */
export const NO_GRAD_YEAR = tEnglish('screens.registerDetail.none');

/** The month with whose first day a school year ends: the server counts differently for new accounts and for members. */
const LAST_MONTH: Record<FormTexts, number> = { 'screens.registerDetail': 6, 'screens.network.joinNetwork': 5 };

/** Once the school year is over, a graduation is a year further away. */
export function gradYearOf({ yearsUntilGrad }: StatusOption, form: FormTexts, today = new Date()): string {
  if (!yearsUntilGrad) return NO_GRAD_YEAR;
  const month = today.getMonth() - LAST_MONTH[form];
  const isNextSchoolYear = month > 0 || (month === 0 && today.getDate() >= 2);
  return String(today.getFullYear() + yearsUntilGrad + (isNextSchoolYear ? 1 : 0));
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

import dayjs, { type Dayjs } from 'dayjs';
import 'dayjs/locale/zh-cn';
import { isChinese, t } from '@/i18n';

export type Day = string | Date | Dayjs;

/** Returns a day that is formatted in the app's language. Days that are computed from it are, too. */
export const localizedDay = (day: Day): Dayjs =>
  dayjs(day)
    .startOf('day')
    .locale(isChinese() ? 'zh-cn' : 'en');

/** A day's name for screen readers. It also says if the day has events, which other users see by a dot. */
export function dayName(day: Dayjs, hasEvents?: boolean): string {
  const name = day.format(isChinese() ? 'M月D日dddd' : 'dddd, MMMM D');
  return hasEvents ? t('components.frame.dayWithEvents', { day: name }) : name;
}

/** The Monday of a day's week. A Sunday is the last day of its week. */
export const mondayOf = (day: Day): Dayjs => {
  const date = localizedDay(day);
  return date.subtract((date.day() + 6) % 7, 'day');
};

export const weekOf = (monday: Dayjs): Dayjs[] => Array.from({ length: 7 }, (_, index) => monday.add(index, 'day'));

/** The first and the last day of a week, as texts. */
export const weekBounds = (monday: Dayjs, format: string): [string, string] => [
  monday.format(format),
  monday.add(6, 'day').format(format),
];

const distinct = (texts: string[]) => [...new Set(texts)];

/** The months and years that a week touches. */
export function weekTitle(monday: Dayjs): string {
  const days = weekOf(monday);
  const months = distinct(days.map(day => day.format('MMMM')));
  const years = distinct(days.map(day => day.format('YYYY')));
  if (years.length === 1) return `${months.join(' – ')},  ${years[0]}`;
  return months.map((month, index) => `${month}, ${years[index]}`).join(' – ');
}

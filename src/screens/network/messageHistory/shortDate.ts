import dayjs from 'dayjs';

/** The time of something today, else the day, with the year where it is another one. A draft may have none. */
export function shortDate(date?: string | null, now = dayjs()): string {
  const day = dayjs(date ?? null);
  if (!day.isValid()) return '';
  if (day.isSame(now, 'day')) return day.format('h:mm A');
  return day.format(day.isSame(now, 'year') ? 'MMM DD' : 'MMM D, YYYY');
}

import dayjs from 'dayjs';

/**
 * Returns only the time if the date is today. Otherwise returns the day, with the year if it isn't the current one.
 * Drafts may have no date.
 */
export function dayOrTime(date?: string | null, now = dayjs()): string {
  const day = dayjs(date ?? null);
  if (!day.isValid()) return '';
  if (day.isSame(now, 'day')) return day.format('h:mm A');
  return day.format(day.isSame(now, 'year') ? 'MMM DD' : 'MMM D, YYYY');
}

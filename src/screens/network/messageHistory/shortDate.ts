import dayjs from 'dayjs';

/** The time of something today, else the day, with the year where it is another one. */
export function shortDate(date: string, now = dayjs()): string {
  const day = dayjs(date);
  if (day.isSame(now, 'day')) return day.format('h:mm A');
  return day.format(day.isSame(now, 'year') ? 'MMM DD' : 'MMM D, YYYY');
}

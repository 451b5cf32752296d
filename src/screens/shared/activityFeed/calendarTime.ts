import dayjs from 'dayjs';

const NAMED: Record<number, string> = { [-1]: 'Yesterday', 0: 'Today', 1: 'Tomorrow' };

/** Returns, for example, "Today at 5:30 PM" or "Last Friday at 9:00 AM". From a week on, returns only the date. */
export function calendarTime(time: string): string {
  const moment = dayjs(time);
  const days = moment.startOf('day').diff(dayjs().startOf('day'), 'day');
  const isNear = Math.abs(days) < 7;
  if (!isNear) return moment.format('MM/DD/YYYY');
  const day = NAMED[days] ?? moment.format(days < 0 ? '[Last] dddd' : 'dddd');
  return `${day} at ${moment.format('h:mm A')}`;
}

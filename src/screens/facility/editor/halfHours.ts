/** The half hours of a day, as the server writes them: "12:00am" to "11:30pm". */
export const HALF_HOURS = Array.from({ length: 48 }, (_, index) => {
  const hour = Math.floor(index / 2);
  return `${hour % 12 || 12}:${index % 2 ? '30' : '00'}${hour < 12 ? 'am' : 'pm'}`;
});

const TIME = /^(\d{1,2}):(\d\d)([ap]m)$/i;
export const isTime = (time: string) => TIME.test(time);

const DAY = 24 * 60;

/** Whether the end is before the start. An end at midnight is the end of the day. */
export const isEndBeforeStart = (start: string, end: string) => minutesOf(start) > (minutesOf(end) || DAY);

/** Minutes since midnight. */
export function minutesOf(time: string): number {
  const [, hour = '', minute = '', half = ''] = TIME.exec(time) ?? [];
  return (Number(hour) % 12) * 60 + Number(minute) + (half.toLowerCase() === 'pm' ? 720 : 0);
}

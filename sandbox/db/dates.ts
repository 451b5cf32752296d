import dayjs from 'dayjs';

/** The day the sandbox was started; the demo school's season runs around it. */
export const today = dayjs().startOf('day');

/** A time of day some days from today; days before today are negative. */
export const dayAt = (days: number, hour = 0, minute = 0) => today.add(days, 'day').hour(hour).minute(minute).toDate();

/** When something happened, for devices of any time zone. */
export const asInstant = (date: Date) => dayjs(date).format('YYYY-MM-DDTHH:mm:ss.SSSZ');

const HALF_HOUR = 30 * 60_000;
const LATENCY = 20_000;
/** When something happened, by a device's local time: whole half hours from now it has just been, in another zone. */
export function instantOf(localTime?: string) {
  const time = dayjs(localTime);
  const age = dayjs().diff(time);
  const shift = Math.round(age / HALF_HOUR) * HALF_HOUR;
  return Math.abs(age - shift) < LATENCY ? time.add(shift) : time;
}

/** What is planned travels in local time, the way a campus writes it. */
export const asDate = (date: Date) => dayjs(date).format('MM/DD/YYYY');
export const asTime = (date: Date) => dayjs(date).format('h:mm A');
export const asDateTime = (date: Date) => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');
export const asLongDate = (date: Date) => dayjs(date).format('dddd, MMMM D, YYYY');

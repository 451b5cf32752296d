import dayjs from 'dayjs';

/** The day on which the sandbox was started. The dates of the demo data are counted from this day. */
export const today = dayjs().startOf('day');

/** A time of day on another day. Days before today are negative. */
export const dayAt = (days: number, hour = 0, minute = 0) => today.add(days, 'day').hour(hour).minute(minute).toDate();

/** For the time of something that has happened. Includes the time zone, because devices may be in another one. */
export const asInstant = (date: Date) => dayjs(date).format('YYYY-MM-DDTHH:mm:ss.SSSZ');

const HALF_HOUR = 30 * 60_000;
const LATENCY = 20_000;
/**
 * Reads a device's local time, which comes without its time zone. If the time differs from now by a multiple of 30
 * minutes, the event has just happened, on a device in another time zone.
 */
export function instantOf(localTime?: string) {
  const time = dayjs(localTime);
  const age = dayjs().diff(time);
  const shift = Math.round(age / HALF_HOUR) * HALF_HOUR;
  return Math.abs(age - shift) < LATENCY ? time.add(shift) : time;
}

/** Planned dates and times are sent in the campus's local time, without a time zone. */
export const asDate = (date: Date) => dayjs(date).format('MM/DD/YYYY');
export const asTime = (date: Date) => dayjs(date).format('h:mm A');
export const asDateTime = (date: Date) => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');
export const asLongDate = (date: Date) => dayjs(date).format('dddd, MMMM D, YYYY');

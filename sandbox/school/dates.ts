import dayjs from 'dayjs';

/** The day the sandbox was started; the demo school's season runs around it. */
export const today = dayjs().startOf('day');

/** A time of day some days from today; days before today are negative. */
export const dayAt = (days: number, hour = 0, minute = 0) => today.add(days, 'day').hour(hour).minute(minute).toDate();

/** Times travel as local times, the way a campus writes them. */
export const asDate = (date: Date) => dayjs(date).format('MM/DD/YYYY');
export const asTime = (date: Date) => dayjs(date).format('h:mm A');
export const asDateTime = (date: Date) => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');
export const asLongDate = (date: Date) => dayjs(date).format('dddd, MMMM D, YYYY');

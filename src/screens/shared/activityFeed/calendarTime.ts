import dayjs from 'dayjs';
import calendar from 'dayjs/plugin/calendar';

dayjs.extend(calendar);

/** "Today at 5:30 PM", "Last Friday at 9:00 AM", and the date from a week on. */
export const calendarTime = (time: string): string => dayjs(time).calendar();

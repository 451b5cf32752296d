import dayjs from 'dayjs';

/** A game may have no time yet. */
const formatTime = (time: string | null | undefined, form: string) => (time ? dayjs(time).format(form) : '');

/** "Sep 4, 2023" */
export const mediumDate = (time?: string | null): string => formatTime(time, 'MMM D, YYYY');

/** "08:05" and "PM" */
export const clockTime = (time?: string | null): [clock: string, half: string] => [
  formatTime(time, 'hh:mm'),
  formatTime(time, 'A'),
];

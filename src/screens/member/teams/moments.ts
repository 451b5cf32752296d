import dayjs from 'dayjs';

/** A game may have no time yet. */
const write = (time: string | null | undefined, form: string) => (time ? dayjs(time).format(form) : '');

/** "Sep 4, 2023" */
export const mediumDate = (time?: string | null): string => write(time, 'MMM D, YYYY');

/** "08:05" and "PM" */
export const clockTime = (time?: string | null): [clock: string, half: string] => [
  write(time, 'hh:mm'),
  write(time, 'A'),
];

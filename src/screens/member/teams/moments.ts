import dayjs from 'dayjs';

/** "Sep 4, 2023" */
export const mediumDate = (time: string): string => dayjs(time).format('MMM D, YYYY');

/** "08:05" and "PM" */
export const clockTime = (time: string): [clock: string, half: string] => {
  const day = dayjs(time);
  return [day.format('hh:mm'), day.format('A')];
};

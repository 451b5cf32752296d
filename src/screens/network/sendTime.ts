import dayjs from 'dayjs';

/** The first time for which a message can be scheduled. */
export const nextQuarter = (now = dayjs()): Date =>
  now
    .startOf('minute')
    .add(15 - (now.minute() % 15), 'minute')
    .toDate();

export const hasPassed = (time: Date | string): boolean => !dayjs(time).isAfter(dayjs());

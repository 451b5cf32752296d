import dayjs from 'dayjs';
import { isoDay } from '@/core/utils/dates';
import type { SessionEvent } from '../records';
import { DAY } from '../schedule/filter';

/** The events of each day that has been loaded; a day without any has an empty list. */
export type Agenda = Record<string, SessionEvent[]>;

export type Range = [start: string, end: string];

/** What is asked for when a month comes into view: the month with its neighbours. */
export const windowOf = (firstDay: string): Range => [
  dayjs(firstDay).subtract(33, 'day').format(DAY),
  dayjs(firstDay).add(66, 'day').format(DAY),
];

/** Every day of a month, up to its last one. */
export const daysOfMonth = (day: string): string[] => {
  const first = dayjs(day).startOf('month');
  return Array.from({ length: first.daysInMonth() }, (_, index) => first.add(index, 'day').format(DAY));
};

/** The events from a day on, as far as the days that follow it have been loaded. */
export function eventsFrom(agenda: Agenda, first: string): [day: string, events: SessionEvent[]][] {
  const found: [string, SessionEvent[]][] = [];
  let day = first;
  for (let events = agenda[day]; events; events = agenda[day]) {
    if (events.length) found.push([day, events]);
    day = dayjs(day).add(1, 'day').format(DAY);
  }
  return found;
}

/** Files the events of the days from `start` up to the one before `end`. */
export function withEvents(agenda: Agenda, events: SessionEvent[], start: string, end: string): Agenda {
  const next = { ...agenda };
  for (let day = dayjs(start); day.isBefore(end, 'day'); day = day.add(1, 'day')) next[day.format(DAY)] = [];
  for (const event of events) {
    const day = isoDay(event.startDate);
    if (day >= start && day < end) next[day]!.push(event);
  }
  return next;
}

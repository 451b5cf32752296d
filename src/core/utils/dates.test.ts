import dayjs from 'dayjs';
import { isoDay, shortDate, shortDateTime } from './dates';

test.each([
  ['1/5/2026', '2026-01-05'],
  ['12/23/2026', '2026-12-23'],
  ['12-23-2026', '2026-12-23'],
  ['2026/1/5', '2026-01-05'],
  ['2026-12-23', '2026-12-23'],
  ['2026-12-23T23:30:00', '2026-12-23'],
  ['', ''],
  ['soon', ''],
  [undefined, ''],
])('converts the date %j to %j', (text, day) => {
  expect(isoDay(text)).toBe(day);
});

test.each([
  ['2026-12-23T23:30:00', '12/23/2026', ' 11:30 PM'],
  ['12/23/2026', '12/23/2026', ''],
  ['soon', '', ''],
  [null, '', ''],
  [undefined, '', ''],
])('shows the date %j as "%s%s"', (text, day, time) => {
  expect([shortDate(text), shortDateTime(text)]).toEqual([day, day + time]);
});

test('parses in tests only the dates that phones can parse, too', () => {
  expect(dayjs('12/23/2026').isValid()).toBe(false);
  expect(new Date('Dec 23, 2026').getTime()).toBeNaN();
  const now = new Date(2026, 11, 23, 10, 0, 5);
  for (const text of [now.toISOString(), now.toString(), now.toUTCString()]) expect(new Date(text)).toEqual(now);
});

import { rangeAround } from './filter';

test.each([
  ['2026-03-23', '2026-03-29', '2026-03-17', '2026-03-30'],
  ['2026-03-16', '2026-03-22', '2026-03-15', '2026-03-23'],
])('includes the chosen day in the range of the week from %s', (monday, sunday, startDate, endDate) =>
  expect(rangeAround(monday, sunday, '2026-03-18')).toEqual({ startDate, endDate }),
);

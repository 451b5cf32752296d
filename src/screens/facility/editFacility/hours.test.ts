import { hoursProblems } from './hours';

const REVERSED = 'Start time should not later than end time!';
const INCOMPLETE = 'Please choose the start and end time of every open day!';

test.each([
  ['9:00am', '12:00am', []],
  ['12:00am', '12:00am', []],
  ['8:00am', '8:00am', []],
  ['12:30pm', '12:30am', [REVERSED]],
  ['10:00am', '9:07am', [REVERSED]],
  ['', '', [INCOMPLETE]],
  ['8:00am', '', [INCOMPLETE]],
])('validates the opening hours from "%s" to "%s"', (startTimeShortString, endTimeShortString, problems) => {
  const day = { weekDay: 1, startTimeShortString, endTimeShortString };
  expect(hoursProblems([{ ...day, isClosed: false }])).toEqual(problems);
  expect(hoursProblems([{ ...day, isClosed: true }])).toEqual([]);
});

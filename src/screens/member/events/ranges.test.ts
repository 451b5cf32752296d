import { firstRange, monthRange, weekOf, weekRange } from './ranges';

it('returns weeks from Monday to Sunday', () => {
  expect(weekOf('2024-05-20')).toEqual(['2024-05-20', '2024-05-26']);
  expect(weekOf('2024-06-02')).toEqual(['2024-05-27', '2024-06-02']);
});

it.each([
  ['2024-05-15', '05/01/2024', '06/01/2024'],
  ['2024-05-31', '05/01/2024', '06/02/2024'],
  ['2024-05-01', '04/29/2024', '06/01/2024'],
  ['2024-12-02', '12/01/2024', '01/01/2025'],
])('loads the whole month and the whole week around %s first', (today, start, end) => {
  expect(firstRange(today)).toEqual([start, end]);
});

it('includes the selected day in the range of a week, and loads whole months', () => {
  expect(weekRange('2024-05-20', '2024-05-26', '2024-05-15')).toEqual(['05/14/2024', '05/27/2024']);
  expect(weekRange('2024-06-10', '2024-06-16', '2024-06-12')).toEqual(['06/09/2024', '06/17/2024']);
  expect(monthRange('2024-12-01')).toEqual(['12/01/2024', '01/01/2025']);
});

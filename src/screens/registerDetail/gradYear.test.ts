import { gradYearOf, gradYears } from './gradYear';

test.each([
  [0, '2026-03-01', 'None'],
  [3, '2026-07-01', '2029'],
  [3, '2026-07-02', '2030'],
  [3, '2026-12-31', '2030'],
])('%s years to go on %s', (yearsUntilGrad, day, year) => {
  expect(gradYearOf({ displayName: '', yearsUntilGrad }, new Date(`${day}T12:00`))).toBe(year);
});

test('a year further ahead than the list joins it', () => {
  expect(gradYears('2040', new Date('2026-01-05T12:00')).map(({ value }) => value)).toEqual(
    expect.arrayContaining(['2026', '2032', '2040', 'None']),
  );
});

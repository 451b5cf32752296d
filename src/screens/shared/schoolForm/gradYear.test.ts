import { gradYearOf, gradYearOfStatus, gradYears } from './gradYear';

test.each([
  [0, '2026-03-01', 'screens.registerDetail', 'None'],
  [3, '2026-07-01', 'screens.registerDetail', '2029'],
  [3, '2026-07-02', 'screens.registerDetail', '2030'],
  [3, '2026-12-31', 'screens.registerDetail', '2030'],
  [4, '2026-06-01', 'screens.network.joinNetwork', '2030'],
  [4, '2026-06-02', 'screens.network.joinNetwork', '2031'],
] as const)('finds the graduation year with %s years left on %s in %s: %s', (yearsUntilGrad, day, form, year) => {
  expect(gradYearOf({ displayName: '', yearsUntilGrad }, form, new Date(`${day}T12:00`))).toBe(year);
});

test('adds the chosen year to the list when it is later than the others', () => {
  expect(gradYears('2040', new Date('2026-01-05T12:00')).map(({ value }) => value)).toEqual(
    expect.arrayContaining(['2026', '2032', '2040', 'None']),
  );
});

test.each([
  ['Freshman', '2025-06-01', '2028'],
  ['Freshman', '2025-06-02', '2029'],
  ['Senior', '2025-03-10', '2025'],
  ['Spouse', '2025-03-10', 'None'],
  ['NoneAA', '2025-03-10', 'Grad Year'],
])('finds the graduation year for the status "%s" on %s: %s', (status, day, year) => {
  expect(gradYearOfStatus(status, new Date(`${day}T12:00`))).toBe(year);
});

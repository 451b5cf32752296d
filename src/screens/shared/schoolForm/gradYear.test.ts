import { gradYearOf, gradYearOfStatus, gradYears } from './gradYear';

test.each([
  [0, '2026-03-01', 'screens.registerDetail', 'None'],
  [3, '2026-07-01', 'screens.registerDetail', '2029'],
  [3, '2026-07-02', 'screens.registerDetail', '2030'],
  [3, '2026-12-31', 'screens.registerDetail', '2030'],
  [4, '2026-06-01', 'screens.network.joinNetwork', '2030'],
  [4, '2026-06-02', 'screens.network.joinNetwork', '2031'],
] as const)('%s years to go on %s in %s', (yearsUntilGrad, day, form, year) => {
  expect(gradYearOf({ displayName: '', yearsUntilGrad }, form, new Date(`${day}T12:00`))).toBe(year);
});

test('a year further ahead than the list joins it', () => {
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
])('a member who is %s on %s', (status, day, year) => {
  expect(gradYearOfStatus(status, new Date(`${day}T12:00`))).toBe(year);
});

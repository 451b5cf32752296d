import { playerTable, withPercent } from './figures';

test('adds up each statistic, and counts the players who have played', () => {
  const column = (id: string, ...rows: string[]) => ({ header: { id }, rows });
  const stats = [
    column('MemberID', 'm1', 'm2', 'm3'),
    column('Player', 'Ann', 'Bo', 'Cy'),
    column('GP', 'Y', 'N', 'Y'),
    column('MVP', 'N', 'N', 'N'),
    column('Points', '3', '', '2.5'),
    column('Average', '0.1', '0.2', 'none'),
  ];
  const table = playerTable(stats)!;
  expect(table.names).toEqual(['Ann', 'Bo', 'Cy']);
  expect(table.columns.map(({ title, total }) => [title, total])).toEqual([
    ['GP', 2],
    ['MVP', 0],
    ['Points', 5.5],
    ['Average', 0.3],
  ]);
  expect(playerTable(stats.slice(1))).toBeNull();
  expect(playerTable(null)).toBeNull();
});

test('shows percentages with two decimals', () => {
  expect(withPercent(45, 52.333)).toBe('45(52.33%)');
  expect(withPercent(45, 50)).toBe('45(50.00%)');
});

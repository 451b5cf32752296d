import type { Column } from '@/ui/components/lists/TableColumn';
import type { StandingsColumn } from './records';

const YES_NO_COLUMNS = ['GP', 'MVP'];
/** Removes the rounding errors of decimal sums, for example in 0.30000000000000004. */
const rounded = (sum: number) => Number(sum.toFixed(2));

/** The total under a column: how many players have a "Y", or the sum. Texts that aren't numbers count as 0. */
const totalOf = ({ header, rows }: StandingsColumn) =>
  YES_NO_COLUMNS.includes(header.id)
    ? (rows ?? []).filter(value => value === 'Y').length
    : rounded((rows ?? []).reduce((sum, value) => sum + (Number.parseFloat(value) || 0), 0));

/** The table of a team's players, or null if the server has sent no statistics. */
export function playerTable(stats: StandingsColumn[] | null | undefined) {
  const rowsOf = (id: string) => stats?.find(({ header }) => header.id === id)?.rows;
  const [memberIds, names] = [rowsOf('MemberID'), rowsOf('Player')];
  if (!stats || !memberIds || !names) return null;
  const columns: Column[] = stats
    .filter(({ rows }) => rows !== memberIds && rows !== names)
    .map(column => ({ title: column.header.id, cells: column.rows ?? [], total: totalOf(column) }));
  return { memberIds, names, columns };
}

/** For example "45(52.33%)". */
export const withPercent = (points?: number | string | null, percent?: number | null) =>
  `${points ?? ''}(${Number(percent ?? 0).toFixed(2)}%)`;

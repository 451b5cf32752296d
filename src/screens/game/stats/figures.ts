import type { Column } from '@/ui/components/lists/TableColumn';
import type { StandingsColumn } from './records';

const NUMBERS = ['GP', 'MVP'];
/** Sums of decimals would show the rounding of binary numbers. */
const rounded = (sum: number) => Number(sum.toFixed(2));

/** What stands under a column: how many have a "Y", or the sum; a value that is no number counts nothing. */
const totalOf = ({ header, rows }: StandingsColumn) =>
  NUMBERS.includes(header.id)
    ? (rows ?? []).filter(value => value === 'Y').length
    : rounded((rows ?? []).reduce((sum, value) => sum + (Number.parseFloat(value) || 0), 0));

/** A team's players with their statistics; null where the server sent none. */
export function playerTable(stats: StandingsColumn[] | null | undefined) {
  const rowsOf = (id: string) => stats?.find(({ header }) => header.id === id)?.rows;
  const [memberIds, names] = [rowsOf('MemberID'), rowsOf('Player')];
  if (!stats || !memberIds || !names) return null;
  const columns: Column[] = stats
    .filter(({ rows }) => rows !== memberIds && rows !== names)
    .map(column => ({ title: column.header.id, cells: column.rows ?? [], total: totalOf(column) }));
  return { memberIds, names, columns };
}

/** "52 (12.50%)" without the blank. */
export const withPercent = (points?: number | string | null, percent?: number | null) =>
  `${points ?? ''}(${Number(percent ?? 0).toFixed(2)}%)`;

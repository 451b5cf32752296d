import type { Column } from '@/ui/components/lists/TableColumn';
import type { StandingsColumn } from '../../shared/StandingsTable';

const PLAYER = 'Player';
const MEMBER_ID = 'MemberID';

const numberOf = (cell: string) => Number.parseFloat(cell) || 0;

/** Decimal fractions don't add up exactly: 0.1 and 0.2 would show as 0.30000000000000004. */
const totalOf = (cells: string[]) =>
  String(Number(cells.reduce((sum, cell) => sum + numberOf(cell), 0).toPrecision(12)));

/** The players, and each statistic with its total. */
export function playerStats(columns: StandingsColumn[]) {
  const columnOf = (id: string) => columns.find(({ header }) => header.id === id);
  const memberIds = columnOf(MEMBER_ID)?.rows ?? [];
  return {
    title: columnOf(PLAYER)?.header.name ?? '',
    players: (columnOf(PLAYER)?.rows ?? []).map((name, row) => ({ name, memberId: memberIds[row] ?? '' })),
    statistics: columns
      .filter(({ header: { id } }) => id !== PLAYER && id !== MEMBER_ID)
      .map(({ header, rows }): Column => ({ title: header.id, cells: rows ?? [], total: totalOf(rows ?? []) })),
  };
}

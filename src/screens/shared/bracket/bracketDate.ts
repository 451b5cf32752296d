import dayjs from 'dayjs';
import { getENNumSeqSuffix } from '@/core/utils';
import { type BracketGame, PlayoffGameStatus } from './records';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** The seconds in `startDate` if the game has a day, but no time yet. */
const NO_TIME = 1;

export const isBye = ({ team1Id, team2Id }: Pick<BracketGame, 'team1Id' | 'team2Id'>) =>
  [team1Id, team2Id].some(id => id?.toLowerCase() === 'bye');

export type BracketDate = 'none' | 'final' | { month: string; day: number; ordinal: string; time?: string };

/** When a game is played. Midnight counts as the end of the day before. */
export function bracketDate(game: Pick<BracketGame, 'team1Id' | 'team2Id' | 'status' | 'startDate'>): BracketDate {
  if (isBye(game)) return 'none';
  if (game.status === PlayoffGameStatus.COMPLETED) return 'final';
  const start = dayjs(game.startDate);
  if (!start.isValid() || start.year() <= 1900) return 'none';
  const hasTime = start.second() !== NO_TIME;
  const shown = hasTime && start.hour() === 0 && start.minute() === 0 ? start.subtract(1, 'day') : start;
  return {
    month: MONTHS[shown.month()]!,
    day: shown.date(),
    ordinal: getENNumSeqSuffix(shown.date()),
    time: hasTime ? `${start.hour() % 12 || 12}:${start.format('mm')}${start.hour() < 12 ? 'AM' : 'PM'}` : undefined,
  };
}

import { type AdPosition, adsAfterRow } from '@/ads/adRows';
import type { ScheduleDay, ScheduleGameRow, ScheduleSportEventRow } from './records';

/** A row of the schedule. Each game has its own row, so that the list renders only the visible games of a long day. */
export type Row =
  | { type: 'day'; key: string; text: string }
  | { type: 'caption'; key: string; text: 'regularGames' | 'playoffGames' | 'sportEvent' }
  | { type: 'game'; key: string; game: ScheduleGameRow }
  | { type: 'event'; key: string; event: ScheduleSportEventRow }
  | { type: 'ad'; key: string; position: AdPosition };

/** The native ad is shown after this day. */
const NATIVE_AD_ROW = 1;

export const rowsOf = (days: ScheduleDay[]): Row[] =>
  days.flatMap(({ startDate, regularGames, playoffGames, sportEvents }, index) => {
    const key = `${index}`;
    const games = (text: 'regularGames' | 'playoffGames', list: ScheduleGameRow[] | null): Row[] =>
      !list?.length
        ? []
        : [
            { type: 'caption', key: `${key}-${text}`, text },
            ...list.map((game): Row => ({ type: 'game', key: `${key}-${game.gameType}-${game.gameId}`, game })),
          ];
    return [
      { type: 'day', key, text: startDate },
      ...games('regularGames', regularGames),
      ...games('playoffGames', playoffGames),
      ...(sportEvents?.length ? [{ type: 'caption', key: `${key}-events`, text: 'sportEvent' } as const] : []),
      ...(sportEvents ?? []).map((event): Row => ({ type: 'event', key: `${key}-event-${event.id}`, event })),
      ...adsAfterRow(index + 1, days.length, NATIVE_AD_ROW).map(
        (position): Row => ({ type: 'ad', key: `${key}-${position}`, position }),
      ),
    ];
  });

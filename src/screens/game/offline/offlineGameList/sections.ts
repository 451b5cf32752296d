import { t } from '@/i18n';
import { gameKey } from '@/offline/gameKeys';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import type { OfflineGameRecord } from '@/offline/storedRecords';

const TEXTS = 'screens.offline.offlineGameList';

export type GameListEntry = { key: string } & ({ text: string } | { game: GameEditScoreVm });

/** Groups the games by day. Regular games come before the games of a playoff. */
export function groupByDay(records: OfflineGameRecord[]): GameListEntry[] {
  const games = records.map(({ data }) => data);
  const days = [...new Set(games.map(({ startDate }) => startDate?.date ?? ''))];
  return days.flatMap(day => {
    const kinds = [t(`${TEXTS}.regularGames`), t(`${TEXTS}.playoffGames`)].map((text, kind) => {
      const ofKind = games.filter(
        ({ startDate, gameType }) => (startDate?.date ?? '') === day && Number(gameType) === kind,
      );
      const rows = ofKind.map(game => ({ key: gameKey(game.gameId, game.gameType), game }));
      return rows.length ? [{ key: `${day} ${text}`, text }, ...rows] : [];
    });
    return [{ key: day, text: day }, ...kinds.flat()];
  });
}

import { sportOf } from './lookups';
import type { League } from './records';
import { db } from './tables';

export const idAndName = <Id>({ id, name }: { id: Id; name: string }) => ({ id, name });
export const unique = <T>(list: T[]) => [...new Set(list)];

/** A school's intramural leagues that match a filter. An empty or missing field matches all leagues. */
export function leaguesOf(networkId: string, input: Record<string, any> = {}): League[] {
  const { sportId, leagueId, divisionId, seasonFrom, seasonTo } = input;
  const division = divisionId ? db.divisions.get(divisionId) : null;
  const from = seasonFrom ? db.seasons.get(seasonFrom).start : null;
  const to = seasonTo ? db.seasons.get(seasonTo).start : null;
  return db.leagues.where(league => {
    const { start } = db.seasons.get(league.seasonId);
    const sport = sportOf(league);
    return (
      sport.networkId === networkId &&
      !sport.isClub &&
      (!sportId || sport.id === sportId) &&
      (!leagueId || league.id === leagueId) &&
      (!division || division.leagueId === league.id) &&
      (!from || start >= from) &&
      (!to || start <= to)
    );
  });
}

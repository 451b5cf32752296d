/*
 * Builds the statistics page of one team. teamStatsView gathers the parts: wins and losses from
 * the team's standing, ranks from the records of its whole league, and the top player and averages
 * from the stats kept with its own games. The helpers take only the team and share no state, so
 * their order doesn't matter.
 */
import type { StandingsColumn } from '../../src/screens/shared/StandingsTable';
import type { TeamOverall, TeamStatsViewModel } from '../../src/screens/team/records';
import { db, gamesOf, hierarchyOf, nameOf, resultOf, rosterOf, standingOf } from '../db';
import type { Team } from '../db/records';
import { teamRecords } from './leaders';
import { divisionStandings, isEventSport } from './standings';

const ONE_DECIMAL = 10;
/**
 * Rounds to one decimal: 47 points in 3 games are 15.67, so 156.7 becomes 157 and then 15.7.
 * Without games the result is 0, not NaN.
 */
const average = (total: number, games: number) => (games ? Math.round((total / games) * ONE_DECIMAL) / ONE_DECIMAL : 0);

/** The team's ranks in its league by points scored and by points allowed. */
function rankingsOf(team: Team): TeamOverall {
  const { records } = teamRecords([hierarchyOf(team).league]);
  const own = records.get(team.id);
  // A team without a record in its league shows dashes in place of ranks.
  if (!own) return { ppgRanking: '-', ppgValue: 0, paRanking: '-', paValue: 0, streak: '-' };
  type Record = typeof own;
  // Counts the strictly better teams, so equal teams share a rank: averages of 20, 18, 18 and 15
  // rank as 1, 2, 2 and 4. The rounded averages are compared, so teams that show the same value
  // never differ in rank.
  const rank = (isBetter: (other: Record) => boolean) => 1 + [...records.values()].filter(isBetter).length;
  const scored = (record: Record) => average(record.scored, record.games);
  const allowed = (record: Record) => average(record.allowed, record.games);
  return {
    ppgRanking: rank(other => scored(other) > scored(own)),
    ppgValue: scored(own),
    paRanking: rank(other => allowed(other) < allowed(own)),
    paValue: allowed(own),
    streak: own.streak,
  };
}

/** The player who was most often the best of a game, which is the one with the most points for the team. */
function topPlayerOf(team: Team): Partial<TeamOverall> {
  // The first stat of a sport counts as its points. In a sport without stats everyone has 0 points
  // and no one gets an award.
  const [points] = hierarchyOf(team).sport.stats;
  const roster = rosterOf(team.id).map(({ memberId }) => memberId);
  const awards = new Map<string, number>();
  for (const { stats } of gamesOf(team.id)) {
    const pointsOf = (memberId: string) => (points && stats.get(memberId)?.[points.id]) || 0;
    // The copy keeps the roster in its order. The sort is stable, so of two equal players the one
    // earlier in the roster wins the game.
    const [best] = [...roster].sort((one, other) => pointsOf(other) - pointsOf(one));
    // Without the check for more than 0 points, a game with no stats would go to the first player
    // of the roster.
    if (best && pointsOf(best) > 0) awards.set(best, (awards.get(best) ?? 0) + 1);
  }
  const [top] = [...awards].sort(([, one], [, other]) => other - one);
  if (!top) return { mvpId: '', mvpLogo: '', mvps: 0 };
  return { mvpId: top[0], mvpLogo: db.members.get(top[0]).photo, mvps: top[1] };
}

function playerAverages(team: Team): StandingsColumn[] {
  const games = gamesOf(team.id).filter(game => resultOf(game, team.id) !== null);
  // Before the first result there are no players, so the table has headers but no rows.
  const players = games.length > 0 ? rosterOf(team.id).map(({ memberId }) => db.members.get(memberId)) : [];
  // The table is stored by column. Each column maps the same players in the same order, so equal
  // positions belong to one player.
  const column = (id: string, name: string, cellOf: (player: (typeof players)[number]) => string) => ({
    header: { id, name },
    rows: players.map(cellOf),
  });
  return [
    column('Player', 'Player', nameOf),
    column('MemberID', '', ({ id }) => id),
    ...hierarchyOf(team).sport.stats.map(stat =>
      column(stat.name, stat.name, ({ id }) => {
        // A game that a player missed adds 0 but still counts in the divisor: 12 points in one of
        // 3 games average 4.
        const total = games.reduce((sum, { stats }) => sum + (stats.get(id)?.[stat.id] ?? 0), 0);
        return String(average(total, games.length));
      }),
    ),
  ];
}

export function teamStatsView(team: Team): TeamStatsViewModel {
  const { league } = hierarchyOf(team);
  const { wins, losses, ties, winningPercentage } = standingOf(team.id);
  const division = db.divisions.where(({ id }) => id === team.divisionId);
  return {
    divisionStandings: isEventSport(league) ? null : divisionStandings(league, division),
    isEventSport: isEventSport(league),
    leagueName: league.name,
    teamOverall: { ...rankingsOf(team), ...topPlayerOf(team) },
    totalWins: wins,
    totalLosses: losses,
    numOfTies: ties,
    winningPercentage: winningPercentage / 100,
    teamPlayerStatsList: { averageStats: playerAverages(team) },
  };
}

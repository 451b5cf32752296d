import type { DivisionStandings } from '../../src/screens/league/standings/DivisionStandingView';
import type { LeagueStandings } from '../../src/screens/league/standings/LeagueStandingView';
import type { StandingsColumn } from '../../src/screens/shared/StandingsTable';
import { db, sportOf } from '../db';
import type { EventResult, League, SportEvent, Team } from '../db/records';
import { sportsmanship, teamRecords } from './leaders';

/** Tables of ranked teams. They are sent column by column. */

export const isEventSport = (league: League) => sportOf(league).stats.length === 0;

type Figures = [id: string, caption: string, figureOf: (team: Team) => string | number][];

const tableOf = (teams: Team[], figures: Figures): StandingsColumn[] =>
  (
    [
      ['Logo', '', team => team.logo],
      ['Name', 'Name', team => team.name],
      ['Id', '', team => team.id],
      ...figures,
    ] as Figures
  ).map(([id, name, figureOf]) => ({ header: { id, name }, rows: teams.map(team => String(figureOf(team))) }));

/** Teams are ranked by wins, then by fewer losses, then by the difference of their scores. */
const CRITERIA = ['Wins', 'Losses', 'Differential'];

function gameStandings(league: League, divisionId?: string) {
  const { teams, records } = teamRecords([league], divisionId);
  const recordOf = ({ id }: Team) => records.get(id)!;
  const difference = (team: Team) => recordOf(team).scored - recordOf(team).allowed;
  const ranked = [...teams].sort(
    (one, other) =>
      recordOf(other).wins - recordOf(one).wins ||
      recordOf(one).losses - recordOf(other).losses ||
      difference(other) - difference(one),
  );
  const behind = (team: Team) => {
    const [first, own] = [recordOf(ranked[0]!), recordOf(team)];
    return (first.wins - own.wins + own.losses - first.losses) / 2;
  };
  return tableOf(ranked, [
    ['W', 'W', team => recordOf(team).wins],
    ['L', 'L', team => recordOf(team).losses],
    ['T', 'T', team => recordOf(team).ties],
    ['WPCT', 'WPCT', team => (recordOf(team).wins / (recordOf(team).games || 1)).toFixed(3)],
    ['GB', 'GB', behind],
    ['PF', 'PF', team => recordOf(team).scored],
    ['PA', 'PA', team => recordOf(team).allowed],
    ['DIFF', 'DIFF', difference],
    ['STRK', 'STRK', team => recordOf(team).streak],
    ['SR', 'SR', team => sportsmanship(team.name).toFixed(1)],
  ]);
}

/** A result as one number. In every type of event, the lower number is better. */
const resultValue = (
  { resultType }: SportEvent,
  { hours = 0, minutes = 0, seconds = 0, score, position = 0 }: EventResult,
) => [hours * 3600 + minutes * 60 + seconds, -Number(score), position][resultType]!;

/** In each event, a team gets one point for every team with a worse result. */
function eventStandings(league: League) {
  const events = db.events.where(({ leagueId, results }) => leagueId === league.id && results.size > 0);
  const pointsIn = (event: SportEvent, { id }: Team) => {
    const own = event.results.get(id);
    return own
      ? [...event.results.values()].filter(other => resultValue(event, other) > resultValue(event, own)).length
      : 0;
  };
  const total = (team: Team) => events.reduce((sum, event) => sum + pointsIn(event, team), 0);
  const teams = db.teams.where(({ leagueId }) => leagueId === league.id);
  const ranked = teams.sort((one, other) => total(other) - total(one));
  return tableOf(ranked, [
    ['Total', 'Points', total],
    ...events.map((event): Figures[number] => [String(event.id), event.subject, team => pointsIn(event, team)]),
  ]);
}

export const leagueStandings = (league: League): LeagueStandings => ({
  isEventSport: isEventSport(league),
  leagueTeamsStandings: isEventSport(league) ? eventStandings(league) : gameStandings(league),
  sportStandings: isEventSport(league) ? null : CRITERIA,
});

/** The standings of some of a league's divisions. */
export const divisionStandings = (
  league: League,
  divisions = db.divisions.where(d => d.leagueId === league.id),
): DivisionStandings => ({
  leagueStandings: divisions.map(({ id, name }) => ({
    divisionName: name,
    teamsStandings: gameStandings(league, id),
  })),
  sportStandings: CRITERIA,
});

import type {
  CompleteReply,
  LeadersReply,
  MemberStatistics,
  MembersCard,
  PlayerStatistics,
  StatisticCard,
  StatisticLeader,
  TeamStatistics,
  TeamsCard,
} from '../../src/screens/intramural/leaders/records';
import { CURRENT_SEASON, db, nameOf, resultOf, sportOf } from '../db';
import { idAndName, leaguesOf, unique } from '../db/intramurals';
import type { League } from '../db/records';
import { type Context, post } from '../router';

export interface TeamRecord {
  games: number;
  wins: number;
  losses: number;
  ties: number;
  scored: number;
  allowed: number;
  streak: string;
}

const NO_RECORD: TeamRecord = { games: 0, wins: 0, losses: 0, ties: 0, scored: 0, allowed: 0, streak: '-' };
const RESULTS = [null, 'wins', 'losses', 'ties'] as const;

/** Every team's record over the games of some leagues, in one pass over the games. */
export function teamRecords(leagues: League[], divisionId?: string) {
  const ids = new Set(leagues.map(league => league.id));
  const teams = db.teams.where(
    team => ids.has(team.leagueId) && !!team.divisionId && (!divisionId || team.divisionId === divisionId),
  );
  const records = new Map(teams.map(team => [team.id, { ...NO_RECORD }]));
  for (const game of db.games.where(({ leagueId }) => ids.has(leagueId))) {
    for (const [teamId, own, other] of [
      [game.team1Id, game.score1, game.score2],
      [game.team2Id, game.score2, game.score1],
    ] as const) {
      const record = records.get(teamId);
      const result = resultOf(game, teamId);
      if (!record || !result) continue;
      const letter = 'WLT'[result - 1]!;
      record.games += 1;
      record[RESULTS[result]!] += 1;
      record.scored += own!;
      record.allowed += other!;
      record.streak = `${letter}${record.streak[0] === letter ? Number(record.streak.slice(1)) + 1 : 1}`;
    }
  }
  return { teams, records };
}

const percentage = (wins: number, games: number) => (games ? Math.round((wins / games) * 1000) / 10 : 0);
const average = (points: number, games: number) => (games ? Math.round((points / games) * 10) / 10 : 0);

/** A rating of up to four for a team's behaviour. It is made up from the length of the team's name. */
export const sportsmanship = (name: string) => 3 + (name.length % 10) / 10;

type Individual = MemberStatistics & { memberId: string; photo: string };

function individuals(networkId: string, input: Context['input']): Individual[] {
  const { teams, records } = teamRecords(leaguesOf(networkId, input), input.divisionId);
  const rows = new Map<string, Individual>();
  for (const { id, name } of teams) {
    const record = records.get(id)!;
    for (const player of db.players.where(({ teamId, isConfirmed }) => teamId === id && isConfirmed)) {
      const member = db.members.get(player.memberId);
      const row: Individual = rows.get(member.id) ?? {
        memberId: member.id,
        memberName: nameOf(member),
        photo: member.photo,
        numOfTeams: 0,
        numOfGames: 0,
        numOfWins: 0,
        numOfLosses: 0,
        numOfTies: 0,
        winningPercentage: 0,
        avgSr: sportsmanship(name),
      };
      row.numOfTeams += 1;
      row.numOfGames += record.games;
      row.numOfWins += record.wins;
      row.numOfLosses += record.losses;
      row.numOfTies += record.ties;
      row.winningPercentage = percentage(row.numOfWins, row.numOfGames);
      rows.set(member.id, row);
    }
  }
  return [...rows.values()];
}

function teamStatistics(networkId: string, input: Context['input']): (TeamStatistics & { logo: string })[] {
  const { teams, records } = teamRecords(leaguesOf(networkId, input), input.divisionId);
  return teams.map(({ id, name, logo }) => {
    const { games, wins, losses, ties, scored, allowed, streak } = records.get(id)!;
    return {
      teamId: id,
      teamName: name,
      logo,
      numOfGp: games,
      numOfWins: wins,
      numOfLosses: losses,
      numOfTies: ties,
      numOfForfeit: 0,
      numOfDefect: 0,
      winPercentage: percentage(wins, games),
      pointsForAverage: average(scored, games),
      pointsAgainstAverage: average(allowed, games),
      differentialAverage: average(scored - allowed, games),
      strk: streak,
      sr: sportsmanship(name),
    };
  });
}

function playerStatistics(networkId: string, input: Context['input']) {
  const leagues = new Set(leaguesOf(networkId, input).map(league => league.id));
  const totals = new Map<string, { [stat: string]: number }>();
  const games = db.games.where(
    game => leagues.has(game.leagueId) && (!input.divisionId || game.divisionId === input.divisionId),
  );
  for (const game of games) {
    for (const [memberId, stats] of game.stats) {
      const total = totals.get(memberId) ?? {};
      for (const [stat, value] of Object.entries(stats)) total[stat] = (total[stat] ?? 0) + value;
      totals.set(memberId, total);
    }
  }
  return [...totals].map(([memberId, total]) => {
    const member = db.members.get(memberId);
    return { memberId, memberName: nameOf(member), photoUrl: member.photo, total };
  });
}

/** Sorts by a field in ascending order, or in descending order with `isReverse`. */
const sortedBy = <Row>(rows: Row[], fieldOf: (row: any) => any, isReverse: boolean) =>
  [...rows].sort((one, other) => {
    const [a, b] = [fieldOf(one), fieldOf(other)];
    const order = typeof a === 'string' ? a.localeCompare(String(b)) : a - b;
    return isReverse ? -order : order;
  });

/** The app sorts the complete list of teams by these names. They stand for fields of the rows. */
const TEAM_SORTS: { [sort: string]: string } = {
  Name: 'teamName',
  GP: 'numOfGp',
  W: 'numOfWins',
  L: 'numOfLosses',
  T: 'numOfTies',
  F: 'numOfForfeit',
  D: 'numOfDefect',
  WPCT: 'winPercentage',
  PF_PG: 'pointsForAverage',
  PA_PG: 'pointsAgainstAverage',
  DIFF_PG: 'differentialAverage',
  STRK: 'strk',
  SR: 'sr',
};
const memberField = (sort = 'NumOfTeams') => (sort === 'AvgSR' ? 'avgSr' : sort[0]!.toLowerCase() + sort.slice(1));
const TOP = 5;
const pageOf = <T>(rows: T[], page: number) => rows.slice(page * 50, (page + 1) * 50);

const individualsTops = (networkId: string, input: Context['input']) => {
  const rows = individuals(networkId, input);
  const card = (title: string, sort: string, figureOf: (row: Individual) => number): MembersCard => ({
    title,
    sort,
    performerCategoryList: sortedBy(rows, figureOf, true)
      .slice(0, TOP)
      .map(row => ({
        memberId: row.memberId,
        memberName: row.memberName,
        photo: row.photo,
        categoryData: String(figureOf(row)),
      })),
  });
  return [
    card('Teams', 'NumOfTeams', ({ numOfTeams }) => numOfTeams),
    card('Wins', 'NumOfWins', ({ numOfWins }) => numOfWins),
    card('Games Played', 'NumOfGames', ({ numOfGames }) => numOfGames),
    card('Win %', 'WinningPercentage', ({ winningPercentage }) => winningPercentage),
  ];
};

const teamsTops = (networkId: string, input: Context['input']) => {
  const rows = teamStatistics(networkId, input);
  const card = (title: string, figureOf: (row: TeamStatistics) => number): TeamsCard => ({
    title,
    performerCategoryList: sortedBy(rows, figureOf, true)
      .slice(0, TOP)
      .map(row => ({
        teamId: row.teamId,
        teamName: row.teamName,
        logo: row.logo,
        categoryData: String(figureOf(row)),
      })),
  });
  if (rows.length === 0) return [];
  return [
    card('Wins', ({ numOfWins }) => numOfWins),
    card('Points per Game', ({ pointsForAverage }) => pointsForAverage),
    card('Win %', ({ winPercentage }) => winPercentage),
  ];
};

const playerStatsTops = (networkId: string, input: Context['input']): LeadersReply => {
  const members = playerStatistics(networkId, input);
  return {
    cardViewSportStatList: db.sports.get(input.sportId).stats.map(({ id, name }): StatisticCard => {
      const [top, ...others] = sortedBy(members, member => member.total[id] ?? 0, true)
        .slice(0, TOP)
        .map(({ total, ...member }): StatisticLeader => ({ ...member, statValue: String(total[id] ?? 0) }));
      return { sportStatName: id, sportStatText: name, topSportStatMember: top, nonTopSportStatMembers: others };
    }),
  };
};

const seasonChoices = () => db.seasons.all.map(({ id, name, year }) => ({ id, name: `${name} ${year}` })).reverse();

const leadersView = (sortExpression: string): LeadersReply => ({
  searchVo: { seasonFrom: CURRENT_SEASON, seasonTo: CURRENT_SEASON, sortExpression, isReverseSort: true },
  seasonFromList: seasonChoices(),
  seasonToList: seasonChoices(),
  leagueList: [],
  divisionList: [],
});

const inCurrentSeason = { seasonFrom: CURRENT_SEASON, seasonTo: CURRENT_SEASON };

export function playerStatsView(networkId: string): LeadersReply {
  const sports = unique(leaguesOf(networkId, inCurrentSeason).map(sportOf)).filter(sport => sport.stats.length > 0);
  const sportId = sports[0]?.id;
  if (!sportId) return { cardViewSportStatList: [], seasons: [], sports: [] };
  return {
    seasonFrom: CURRENT_SEASON,
    seasonTo: CURRENT_SEASON,
    sportId,
    seasons: seasonChoices().map(({ id, name }) => ({ value: id, text: name })),
    sports: sports.map(({ id, name }) => ({ value: id, text: name })),
    leagueList: leaguesOf(networkId, { ...inCurrentSeason, sportId }).map(idAndName),
    divisionList: [],
    ...playerStatsTops(networkId, { ...inCurrentSeason, sportId }),
  };
}

export const individualsView = (networkId: string): LeadersReply => ({
  ...leadersView('NumOfTeams'),
  sportsList: unique(leaguesOf(networkId).map(sportOf)).map(idAndName),
  topCategorys: individualsTops(networkId, inCurrentSeason),
});

export const teamsView = (networkId: string): LeadersReply => ({
  ...leadersView('GP'),
  sportsList: unique(leaguesOf(networkId).map(sportOf)).map(idAndName),
  topTeamsCategorys: teamsTops(networkId, inCurrentSeason),
});

const leadersPost = (path: string, list: (networkId: string, input: Context['input']) => unknown) =>
  post(`/v3/networks/:networkId/${path}`, context => {
    context.requireMember();
    return list(db.networks.get(context.params.networkId).id, context.input);
  });

export const leadersLists = [
  leadersPost('individualstops', individualsTops),
  leadersPost('individualscompleteness', (networkId, input): CompleteReply => {
    const field = memberField(input.sortExpression);
    const rows = sortedBy(individuals(networkId, input), row => row[field], !!input.isReverseSort);
    return { topIndividualStatistics: pageOf(rows, input.pageIndex - 1) };
  }),
  leadersPost('teamstops', teamsTops),
  leadersPost('teamscompleteness', (networkId, input): CompleteReply => {
    const field = TEAM_SORTS[input.sortExpression] ?? 'numOfGp';
    const rows = sortedBy(teamStatistics(networkId, input), row => row[field], !!input.isReverseSort);
    return { completeTeamsStatisticsList: pageOf(rows, input.pageIndex - 1) };
  }),
  leadersPost('playerstatstops', playerStatsTops),
  leadersPost('playerstatscompleteness', (networkId, input): CompleteReply => {
    const { stats } = db.sports.get(input.sportId);
    const rows = sortedBy(
      playerStatistics(networkId, input),
      row => (input.sortKey === 'memberName' ? row.memberName : (row.total[input.sortKey] ?? 0)),
      !!input.isReverseSort,
    );
    return {
      sportStats: stats,
      completeViewSportMemberStatList: pageOf(rows, input.pageIndex).map(
        ({ memberName, total }): PlayerStatistics => ({
          memberName,
          statValues: stats.map(({ id }) => ({ key: id, value: String(total[id] ?? '') })),
        }),
      ),
    };
  }),
];

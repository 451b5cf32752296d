import dayjs from 'dayjs';
import { WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type {
  GamesPage,
  LeagueDivisionGroup,
  LeagueInfo,
  LeagueInfoVm,
  LeagueTabReply,
  LeagueTeamRow,
  StandingsViewModel,
  TeamsViewModel,
} from '../../src/screens/league/records';
import { asDate, db, nameOf, rosterOf, sportOf } from '../db';
import type { League, Member, Team } from '../db/records';
import { type Context, getOrThrow, post } from '../router';
import { screenView } from '../screenView';
import { freeAgentsView } from './freeAgents';
import { LEAGUE_STATUS_TEXTS } from './intramural';
import { scheduleDays } from './schedule';
import { divisionStandings, isEventSport, leagueStandings } from './standings';
import { challengeButton } from './teamChallenges';
import { ALLOWED, checkCreateTeam, checkJoinAsFreeAgent, JOINABLE_STATUSES, leagueRefusal } from './wizard';

const networkIdOf = (league: League) => sportOf(league).networkId;

/** Registration ends three days before the season starts. Players can join until the middle of the season. */
export function datesOf(league: League) {
  const { start, end } = db.seasons.get(league.seasonId);
  const before = (days: number) => asDate(dayjs(start).subtract(days, 'day').toDate());
  return {
    registrationStart: before(24),
    registrationEnd: before(3),
    regularSeasonStart: asDate(start),
    regularSeasonEnd: asDate(end),
    joinTeamUntilDate: before(-35),
    waitlistRegStartDate: before(3),
    waitlistRegEndDate: before(-14),
  } satisfies Partial<LeagueInfoVm>;
}

function leagueInfo({ member }: Context, league: League): LeagueInfo {
  const { isDivisionLevel, allowWaitList, description, minPlayers, maxPlayers } = league;
  const dates = datesOf(league);
  /** If the member still has to choose a division or the waitlist, the wizard checks again after the choice. */
  const checkCreator = (creator: Member) =>
    isDivisionLevel || allowWaitList
      ? (leagueRefusal(creator, league) ?? ALLOWED)
      : checkCreateTeam(creator, league, '');
  return {
    id: league.id,
    name: league.name,
    logo: sportOf(league).logo,
    schoolId: networkIdOf(league),
    leagueStatus: league.status,
    leagueStatusText: LEAGUE_STATUS_TEXTS[league.status],
    isEventSport: isEventSport(league),
    isDivisionLevel,
    allowWaitList,
    allowFreeAgent: league.allowFreeAgent,
    acceptPayment: league.chargeTeam || league.freeAgentFeeAmount > 0,
    paymentAmount: league.chargeTeam ? league.teamPaymentAmount : 0,
    freeagentFeeAmount: league.freeAgentFeeAmount,
    canCreateTeamOutVo: member && checkCreator(member),
    canJoinAsFreeAgentOutVo: member && checkJoinAsFreeAgent(member, league),
    playoffList: db.playoffs.where(({ leagueId }) => leagueId === league.id).map(({ id, name }) => ({ id, name })),
    leagueInfoVm: {
      ...dates,
      minPlayer: String(minPlayers),
      maxPlayer: String(maxPlayers),
      showWaitlist: allowWaitList,
      description,
    },
    ...dates,
  };
}

function teamRow(context: Context, team: Team): LeagueTeamRow {
  const { id, name, logo, color, colorPattern, createdOn } = team;
  const captain = rosterOf(id).find(({ isCaptain }) => isCaptain);
  return {
    id,
    name,
    logo,
    teamColor: color,
    teamColorPattern: colorPattern,
    challengeVsTeam: '',
    captainInfo: { name: captain ? nameOf(db.members.get(captain.memberId)) : '' },
    createDate: { date: asDate(createdOn) },
    ...challengeButton(context, team),
  };
}

function teamsView(context: Context, league: League): TeamsViewModel {
  const teamsIn = (divisionId: string | null) =>
    db.teams.where(team => team.leagueId === league.id && team.divisionId === divisionId);
  const groupOf = (id: string, name: string, maxTeamCount: number, teams: Team[]): LeagueDivisionGroup => ({
    id,
    name,
    isLocked: !JOINABLE_STATUSES.includes(league.status) || (maxTeamCount > 0 && teams.length >= maxTeamCount),
    teamCount: teams.length,
    maxTeamCount,
    teams: teams.map(team => teamRow(context, team)),
  });
  const divisions = db.divisions.where(({ leagueId }) => leagueId === league.id);
  return {
    divisionTeams: [
      ...divisions.map(({ id, name, maxTeams }) => groupOf(id, name, maxTeams, teamsIn(id))),
      ...(league.allowWaitList ? [groupOf(WAITLIST_DEFAULT_ID, league.waitlistAlias, 0, teamsIn(null))] : []),
    ],
  };
}

const standingsView = (_context: Context, league: League): StandingsViewModel => ({
  leagueStandings: leagueStandings(league),
});

/** For tabs that only members can see: no school has this viewing level. */
const MEMBERS = Number.POSITIVE_INFINITY;
const TABS: { [tab: string]: { level: number; view: (context: Context, league: League) => object } } = {
  teams: { level: 3, view: teamsView },
  // The app requests the games page by page.
  schedule: { level: 5, view: (): GamesPage => ({ scheduleGames: [] }) },
  standings: { level: 5, view: standingsView },
  'standings@league': { level: 5, view: standingsView },
  'standings@division': {
    level: 5,
    view: (context, league): StandingsViewModel => ({
      ...standingsView(context, league),
      divisionStandings: divisionStandings(league),
    }),
  },
  freeagents: { level: MEMBERS, view: freeAgentsView },
};

export const league = [
  post('/v5/views/mobile/leagues/default/:tab', context => {
    const { entityId, tab: view = '' } = { ...context.input, ...context.params } as Record<string, string>;
    const tab = getOrThrow(TABS, view);
    const shown = db.leagues.get(entityId);
    context.requireViewer(networkIdOf(shown), tab.level);
    const viewModel = tab.view(context, shown);
    return screenView<LeagueTabReply>(context, { view, viewModel, leagueInfo: leagueInfo(context, shown) });
  }),

  post('/v3/leagues/searchgames', (context): GamesPage => {
    const shown = db.leagues.get(context.input.leagueId);
    context.requireViewer(networkIdOf(shown), 5);
    const games = db.games.where(game => game.leagueId === shown.id && game.isPublished);
    const events = db.events.where(({ leagueId }) => leagueId === shown.id);
    const [page, pageSize] = [Number(context.input.pageIndex) || 0, Number(context.input.pageSize) || undefined];
    return { scheduleGames: scheduleDays({ games, events }, page, () => ({}), pageSize) };
  }),
];

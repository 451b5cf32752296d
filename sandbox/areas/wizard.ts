import { CODES, WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type { ReturnValueOutVo } from '../../src/core/api/ReturnValueOutVo';
import type { MyNetworkItem } from '../../src/screens/network/myNetworks/actions';
import type { Entity, Entry, LeagueLevelInfo } from '../../src/screens/network/wizard/service';
import type { TeamSchool } from '../../src/screens/team/inviteTeamMember/actions';
import type { LeagueWaitlist } from '../../src/screens/team/moveTeam/actions';
import { type Context, get, post } from '../router';
import { freeAgentsOf, networksOf, placeOf, playerOf, rosterOf, school, sportOf } from '../school';
import { choice, leaguesOf, unique } from '../school/intramurals';
import type { League, LeagueStatus, Member } from '../school/records';

/** The way from a school down to a team, and whether the member may create or join one there. */

export const TAKES_PLAYERS: LeagueStatus[] = [0, 2, 3, 4];
const ONLY_WAITLIST: LeagueStatus = 0;

export const YES: ReturnValueOutVo = { returnValue: true };
const no = (code: number, message: string): ReturnValueOutVo => ({ returnValue: false, code, message });

/** What keeps a member out of a league altogether. */
export function leagueRefusal(member: Member, league: League): ReturnValueOutVo | undefined {
  if (!member.memberships.some(({ networkId }) => networkId === sportOf(league).networkId)) {
    return no(CODES.MUST_BE_SCHOOL_MEMBER, 'Please join the school first.');
  }
  if (!TAKES_PLAYERS.includes(league.status)) {
    return no(CODES.LEAGUE_CLOSED_FOR_JOIN, `${league.name} is not open to new players.`);
  }
}

export function mayCreateTeam(member: Member, league: League, divisionId: string): ReturnValueOutVo {
  const refusal = leagueRefusal(member, league);
  if (refusal || divisionId === WAITLIST_DEFAULT_ID) return refusal ?? YES;
  if (league.status === ONLY_WAITLIST) {
    return no(CODES.MUST_IN_WAITLIST_DUE_TO_MIN_RESTRICT_TEAM_JOIN, 'New teams go to the waitlist.');
  }
  const division = school.divisions.get(divisionId || league.defaultDivisionId);
  const isFull = school.teams.where(team => team.divisionId === division.id).length >= division.maxTeams;
  return isFull ? no(1, `${division.name} is full.`) : YES;
}

export function mayJoinTeam(member: Member, teamId: string): ReturnValueOutVo {
  const team = school.teams.get(teamId);
  const place = playerOf(member.id, team.id);
  if (place?.isConfirmed) return no(CODES.ALREADY_JOINED_TEAM, 'You are on this team.');
  if (place) return no(CODES.TEAM_JOIN_PENDING, 'The captain has yet to answer you.');
  const { league } = placeOf(team);
  const isFull = rosterOf(team.id).length >= league.maxPlayers;
  return leagueRefusal(member, league) ?? (isFull ? no(1, `${team.name} is full.`) : YES);
}

export function mayJoinAsFreeAgent(member: Member, league: League): ReturnValueOutVo {
  const refusal = leagueRefusal(member, league);
  if (refusal) return refusal;
  if (!league.allowFreeAgent) return no(1, `${league.name} takes no free agents.`);
  return freeAgentsOf(league.id).some(({ memberId }) => memberId === member.id)
    ? no(1, 'You are a free agent of this league already.')
    : YES;
}

const idOf = ({ id }: { id: string }) => ({ id });
const wayTo = (league: League) =>
  ({ sport: idOf(sportOf(league)), network: { id: sportOf(league).networkId } }) satisfies Omit<Entity, 'id'>;

/** A league that the caller may see. */
function leagueOf({ requireMember }: Context, leagueId: string): League {
  requireMember();
  return school.leagues.get(leagueId);
}

export const wizard = [
  get('/me', ({ requireMember }): Entity => {
    const member = requireMember();
    const [own] = networksOf(member);
    return { id: member.id, network: own ? idOf(own) : null };
  }),
  get('/me/networks', ({ requireMember }) =>
    networksOf(requireMember()).map(
      ({ id, name, logo, intramuralName }): MyNetworkItem => ({ id, name, logo, intramuralName }),
    ),
  ),

  get('/me/sports/open', ({ input, requireMember }): Entry[] => {
    requireMember();
    const open = leaguesOf(input.network).filter(({ status }) => TAKES_PLAYERS.includes(status));
    return unique(open.map(sportOf)).map(choice);
  }),
  get('/networks/:networkId/sports/search', ({ params, input, requireMember }): Entry[] => {
    requireMember();
    const text = String(input.q ?? '').toLowerCase();
    return school.sports
      .where(sport => sport.networkId === params.networkId && sport.name.toLowerCase().includes(text))
      .map(choice);
  }),
  get('/v3/leagues/:leagueId', (context): LeagueLevelInfo & LeagueWaitlist => {
    const league = leagueOf(context, context.params.leagueId!);
    const { name, isDivisionLevel, allowWaitList, waitlistAlias, defaultDivisionId } = league;
    return { name, isDivisionLevel, allowWaitList, waitlistAlias, defaultDivisionId };
  }),
  get('/divisions/:divisionId/teams', ({ params, requireMember }): Entry[] => {
    requireMember();
    return school.teams.where(team => team.divisionId === params.divisionId).map(choice);
  }),
  get('/leagues/:leagueId/waitlist', (context): Entry[] => {
    const { id } = leagueOf(context, context.params.leagueId!);
    return school.teams.where(team => team.leagueId === id && team.divisionId === null).map(choice);
  }),

  get('/sports/:id', ({ params, requireMember }): Entity => {
    requireMember();
    const { id, networkId } = school.sports.get(params.id);
    return { id, network: { id: networkId } };
  }),
  get('/leagues/:id', (context): Entity => {
    const league = leagueOf(context, context.params.id!);
    return { id: league.id, ...wayTo(league) };
  }),
  get('/divisions/:id', (context): Entity => {
    const { id, leagueId } = school.divisions.get(context.params.id);
    return { id, league: { id: leagueId }, ...wayTo(leagueOf(context, leagueId)) };
  }),
  get('/teams/:id', (context): Entity & TeamSchool => {
    const { id, leagueId, divisionId } = school.teams.get(context.params.id);
    const division = divisionId === null ? null : { id: divisionId };
    return { id, division, league: { id: leagueId }, ...wayTo(leagueOf(context, leagueId)) };
  }),

  get('/me/teams/cancreate', ({ input, requireMember }) =>
    mayCreateTeam(requireMember(), school.leagues.get(input.league), input.division),
  ),
  get('/v3/me/teams/:id/canjoin', ({ params, requireMember }) => mayJoinTeam(requireMember(), params.id!)),
  post('/v3/leagues/canjoinasfreeagent', ({ input, requireMember }) =>
    mayJoinAsFreeAgent(requireMember(), school.leagues.get(input.leagueId)),
  ),
];

/*
 * Leads a member from school to sport, league, division and team, and decides whether a team can
 * be created or joined there. The check functions return a ReturnValueOutVo, either ALLOWED or a
 * refusal with a code, and start from or fall back on leagueRefusal for the rules of the league.
 * The routes at the end call these checks, list the entries of one step, or return an item with
 * the ids of its parents so that the client can find its way up.
 */
import { CODES, WAITLIST_DEFAULT_ID } from '../../src/core/AppConstants';
import type { ReturnValueOutVo } from '../../src/core/api/ReturnValueOutVo';
import type { MyNetworkItem } from '../../src/screens/network/myNetworks/actions';
import type { Entity, Entry, LeagueLevelInfo } from '../../src/screens/network/wizard/service';
import type { TeamSchool } from '../../src/screens/team/inviteTeamMember/actions';
import type { LeagueWaitlist } from '../../src/screens/team/moveTeam/actions';
import { db, freeAgentsOf, hierarchyOf, networksOf, playerOf, rosterOf, sportOf } from '../db';
import { idAndName, leaguesOf, unique } from '../db/intramurals';
import type { League, LeagueStatus, Member } from '../db/records';
import { type Context, get, post } from '../router';

/** The steps from a school down to a team, and whether the member can create or join a team there. */

export const JOINABLE_STATUSES: LeagueStatus[] = [0, 2, 3, 4];
/**
 * This status is also in JOINABLE_STATUSES: the league is open to members, but a new team can't go
 * straight into a division.
 */
const WAITLIST_STATUS: LeagueStatus = 0;

export const ALLOWED: ReturnValueOutVo = { returnValue: true };
const notAllowed = (code: number, message: string): ReturnValueOutVo => ({ returnValue: false, code, message });

/** The reason why a member can't join a league at all. */
export function leagueRefusal(member: Member, league: League): ReturnValueOutVo | undefined {
  // Membership is tested before the status, so someone from outside the school is told to join it
  // even if the league is closed.
  if (!member.memberships.some(({ networkId }) => networkId === sportOf(league).networkId)) {
    return notAllowed(CODES.MUST_BE_SCHOOL_MEMBER, 'Please join the school first.');
  }
  // Falling through both tests returns undefined, which callers read as no objection.
  if (!JOINABLE_STATUSES.includes(league.status)) {
    return notAllowed(CODES.LEAGUE_CLOSED_FOR_JOIN, `${league.name} is not open to new players.`);
  }
}

/**
 * The order of the tests matters: a refusal by the league comes first, then the waitlist is
 * accepted, and only then do the league's status and the room in the division count.
 */
export function checkCreateTeam(member: Member, league: League, divisionId: string): ReturnValueOutVo {
  const refusal = leagueRefusal(member, league);
  // Choosing the waitlist skips the tests below, so it stays possible when the divisions are full.
  if (refusal || divisionId === WAITLIST_DEFAULT_ID) return refusal ?? ALLOWED;
  if (league.status === WAITLIST_STATUS) {
    return notAllowed(CODES.MUST_IN_WAITLIST_DUE_TO_MIN_RESTRICT_TEAM_JOIN, 'New teams go to the waitlist.');
  }
  // An empty divisionId stands for the league's default division, which is how a league without a
  // choice of divisions gets its limit.
  const division = db.divisions.get(divisionId || league.defaultDivisionId);
  // With a maxTeams of 8, the eighth team still gets in, and the division is full from then on.
  const isFull = db.teams.where(team => team.divisionId === division.id).length >= division.maxTeams;
  return isFull ? notAllowed(1, `${division.name} is full.`) : ALLOWED;
}

export function checkJoinTeam(member: Member, teamId: string): ReturnValueOutVo {
  const team = db.teams.get(teamId);
  // A place that isn't confirmed is a request still waiting for the captain. Both cases are
  // answered before the league's rules, so a player of a closed league still hears that they are
  // on the team.
  const place = playerOf(member.id, team.id);
  if (place?.isConfirmed) return notAllowed(CODES.ALREADY_JOINED_TEAM, 'You are on this team.');
  if (place) return notAllowed(CODES.TEAM_JOIN_PENDING, 'The captain has yet to answer you.');
  const { league } = hierarchyOf(team);
  const isFull = rosterOf(team.id).length >= league.maxPlayers;
  // A refusal by the league outranks a full team, so its more specific code reaches the client.
  return leagueRefusal(member, league) ?? (isFull ? notAllowed(1, `${team.name} is full.`) : ALLOWED);
}

export function checkJoinAsFreeAgent(member: Member, league: League): ReturnValueOutVo {
  const refusal = leagueRefusal(member, league);
  if (refusal) return refusal;
  if (!league.allowFreeAgent) return notAllowed(1, `${league.name} takes no free agents.`);
  // Looks only at the free agents of this league; being one in another league is no obstacle.
  return freeAgentsOf(league.id).some(({ memberId }) => memberId === member.id)
    ? notAllowed(1, 'You are a free agent of this league already.')
    : ALLOWED;
}

const idOf = ({ id }: { id: string }) => ({ id });
/**
 * The satisfies check compares the object with Entity but keeps its exact type, so sport and
 * network stay known as present where it is spread.
 */
const parentIdsOf = (league: League) =>
  ({ sport: idOf(sportOf(league)), network: { id: sportOf(league).networkId } }) satisfies Omit<Entity, 'id'>;

/** All signed-in members can see every league. */
function leagueOf({ requireMember }: Context, leagueId: string): League {
  // Must run before the lookup, so that the league is returned only after the sign-in check.
  requireMember();
  return db.leagues.get(leagueId);
}

export const wizard = [
  get('/me', ({ requireMember }): Entity => {
    const member = requireMember();
    // The first network counts as the member's own. A member without any gets null.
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
    const open = leaguesOf(input.network).filter(({ status }) => JOINABLE_STATUSES.includes(status));
    // Several open leagues can share a sport, so duplicates are removed before the sports become
    // entries.
    return unique(open.map(sportOf)).map(idAndName);
  }),
  get('/networks/:networkId/sports/search', ({ params, input, requireMember }): Entry[] => {
    requireMember();
    // Without a search text this is an empty string, which every name includes, so all sports of
    // the school are listed.
    const text = String(input.q ?? '').toLowerCase();
    return db.sports
      .where(sport => sport.networkId === params.networkId && sport.name.toLowerCase().includes(text))
      .map(idAndName);
  }),
  get('/v3/leagues/:leagueId', (context): LeagueLevelInfo & LeagueWaitlist => {
    const league = leagueOf(context, context.params.leagueId!);
    // Copies just these fields, so the rest of the league's record isn't sent.
    const { name, isDivisionLevel, allowWaitList, waitlistAlias, defaultDivisionId } = league;
    return { name, isDivisionLevel, allowWaitList, waitlistAlias, defaultDivisionId };
  }),
  get('/divisions/:divisionId/teams', ({ params, requireMember }): Entry[] => {
    requireMember();
    return db.teams.where(team => team.divisionId === params.divisionId).map(idAndName);
  }),
  get('/leagues/:leagueId/waitlist', (context): Entry[] => {
    const { id } = leagueOf(context, context.params.leagueId!);
    // A team whose divisionId is null is on the waitlist of its league. The league's id is needed
    // too, because null says nothing about which league.
    return db.teams.where(team => team.leagueId === id && team.divisionId === null).map(idAndName);
  }),

  get('/sports/:id', ({ params, requireMember }): Entity => {
    requireMember();
    const { id, networkId } = db.sports.get(params.id);
    return { id, network: { id: networkId } };
  }),
  get('/leagues/:id', (context): Entity => {
    const league = leagueOf(context, context.params.id!);
    return { id: league.id, ...parentIdsOf(league) };
  }),
  get('/divisions/:id', (context): Entity => {
    const { id, leagueId } = db.divisions.get(context.params.id);
    // A division stores only its league, so the sport and the school are reached through that
    // league.
    return { id, league: { id: leagueId }, ...parentIdsOf(leagueOf(context, leagueId)) };
  }),
  get('/teams/:id', (context): Entity & TeamSchool => {
    const { id, leagueId, divisionId } = db.teams.get(context.params.id);
    // Stays null for a team on the waitlist, instead of an object with an empty id.
    const division = divisionId === null ? null : { id: divisionId };
    return { id, division, league: { id: leagueId }, ...parentIdsOf(leagueOf(context, leagueId)) };
  }),

  get('/me/teams/cancreate', ({ input, requireMember }) =>
    checkCreateTeam(requireMember(), db.leagues.get(input.league), input.division),
  ),
  get('/v3/me/teams/:id/canjoin', ({ params, requireMember }) => checkJoinTeam(requireMember(), params.id!)),
  post('/v3/leagues/canjoinasfreeagent', ({ input, requireMember }) =>
    checkJoinAsFreeAgent(requireMember(), db.leagues.get(input.leagueId)),
  ),
];

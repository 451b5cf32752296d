import { CODES } from '../../src/core/AppConstants';
import type { TeamRights } from '../../src/screens/team/records';
import { ApiProblem, type Context } from '../router';
import { leadsTeam, placeOf, playerOf, school } from '../school';
import type { Team } from '../school/records';

export const CAPTAINS_ONLY = 'Only the captains of the team may do this.';

/** What the caller is to a team. */
export function rightsOf(context: Context, team: Team) {
  const { id: networkId } = placeOf(team).network;
  const { member } = context;
  const isStaff = context.isStaff(networkId);
  return {
    isTeamMember: !!member && !!playerOf(member.id, team.id)?.isConfirmed,
    isTeamAdmin: isStaff || (!!member && leadsTeam(member.id, team.id)),
    isSchoolChair: isStaff,
    isSportAdmin: isStaff,
    isSportReferee: !!member?.officialOf.includes(networkId),
  } satisfies TeamRights;
}

/** A team that the caller leads, or whose school they run. */
export function ledTeam(context: Context, teamId: unknown): Team {
  const team = school.teams.get(String(teamId));
  context.requireMember();
  if (rightsOf(context, team).isTeamAdmin) return team;
  throw new ApiProblem(CODES.ACCESS_VIOLATION, CAPTAINS_ONLY);
}

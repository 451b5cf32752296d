import { CODES } from '../../src/core/AppConstants';
import type { TeamRights } from '../../src/screens/team/records';
import { db, hierarchyOf, isCaptainOrCoCaptain, playerOf } from '../db';
import type { Team } from '../db/records';
import { ApiError, type Context } from '../router';

export const CAPTAINS_ONLY = 'Only the captains of the team may do this.';

/** What the caller is to a team. */
export function rightsOf(context: Context, team: Team) {
  const { id: networkId } = hierarchyOf(team).network;
  const { member } = context;
  const isStaff = context.isStaff(networkId);
  return {
    isTeamMember: !!member && !!playerOf(member.id, team.id)?.isConfirmed,
    isTeamAdmin: isStaff || (!!member && isCaptainOrCoCaptain(member.id, team.id)),
    isSchoolChair: isStaff,
    isSportAdmin: isStaff,
    isSportReferee: !!member?.officialOf.includes(networkId),
  } satisfies TeamRights;
}

/** A team that the caller leads, or whose school they run. */
export function requireTeamAdmin(context: Context, teamId: unknown): Team {
  const team = db.teams.get(String(teamId));
  context.requireMember();
  if (rightsOf(context, team).isTeamAdmin) return team;
  throw new ApiError(CODES.ACCESS_VIOLATION, CAPTAINS_ONLY);
}

import { CODES } from '../../src/core/AppConstants';
import type { TeamRights } from '../../src/screens/team/records';
import { db, hierarchyOf, isCaptainOrCoCaptain, playerOf } from '../db';
import type { Team } from '../db/records';
import { ApiError, type Context } from '../router';

export const CAPTAINS_ONLY = 'Only the captains of the team may do this.';

/** The caller's roles in a team. */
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

/** Throws unless the caller is a captain or co-captain of the team, or on the school's staff. */
export function requireTeamAdmin(context: Context, teamId: unknown): Team {
  const team = db.teams.get(String(teamId));
  context.requireMember();
  if (rightsOf(context, team).isTeamAdmin) return team;
  throw new ApiError(CODES.ACCESS_VIOLATION, CAPTAINS_ONLY);
}

/*
 * Lets team admins invite people by mail address, list, renew and withdraw open invitations, and
 * search a school's members. The routes that read or change invitations go through teamOf, so the
 * admin check comes before they touch any; resend and cancel also check through invitationOf that
 * the invitation belongs to the team in the path. Invitations stay in db.invitations until they
 * are cancelled here or accepted in the sign-up routes.
 */
import { CODES } from '../../src/core/AppConstants';
import type { ReturnValueOutVo } from '../../src/core/api/ReturnValueOutVo';
import type {
  PendingInvitation,
  SchoolMemberItem,
  SendInvitationResponse,
} from '../../src/screens/team/inviteTeamMember/actions';
import { asDateTime, db, memberByEmail, nameOf, playerOf } from '../db';
import type { Team, TeamInvitation } from '../db/records';
import { ApiError, type Context, get, post } from '../router';
import { CAPTAINS_ONLY, requireTeamAdmin, rightsOf } from './teamRights';

/** Captains and staff invite players to a team. */

const teamOf = (context: Context) => requireTeamAdmin(context, context.params.teamId);

function invitationOf(context: Context): TeamInvitation {
  const team = teamOf(context);
  const invitation = db.invitations.get(context.input.invitationId);
  // The admin check covers only the team in the path. Without this line, a captain could name
  // another team's invitation in the input.
  if (invitation.teamId !== team.id) throw new ApiError(1, 'This invitation is to another team.');
  return invitation;
}

function invite(context: Context): SendInvitationResponse {
  const team = teamOf(context);
  const { emails = [], message = '' } = context.input as { emails?: string[]; message?: string };
  const joinedMemberList: string[] = [];
  const alreadyInvitedMemberList: string[] = [];
  const unableJoinedUnknowMemberErrorMessageList: string[] = [];
  for (const email of emails.map(address => address.trim().toLowerCase())) {
    const member = memberByEmail(email);
    const name = member ? nameOf(member) : email;
    // One bad address doesn't stop the others, since each ends up in one of the lists.
    // 'friend@home' fails here because no dot follows the @.
    if (!/^\S+@\S+\.\S+$/.test(email)) {
      unableJoinedUnknowMemberErrorMessageList.push(`${email} is no mail address.`);
    } else if (member && playerOf(member.id, team.id)) {
      unableJoinedUnknowMemberErrorMessageList.push(`${name} is on the team already.`);
    } else if (invitationsTo(team).some(one => emailOf(one) === email)) {
      alreadyInvitedMemberList.push(name);
    } else {
      joinedMemberList.push(name);
      db.invitations.add({
        id: `${team.id}-${email}`,
        teamId: team.id,
        memberId: member?.id ?? '',
        email,
        invitedById: context.requireMember().id,
        message,
        invitedOn: new Date(),
      });
    }
  }
  return {
    joinedMemberList,
    alreadyInvitedMemberList,
    unableJoinedDueToClosedMemberList: [],
    unableJoinedUnknowMemberErrorMessageList,
  };
}

const invitationsTo = ({ id }: Team) => db.invitations.where(({ teamId }) => teamId === id);
/**
 * An invitation stored without an address takes the one in the member's record.
 */
const emailOf = ({ memberId, email }: TeamInvitation) => email ?? db.members.get(memberId).email;

export const teamInvitations = [
  get('/v3/me/teams/:teamId/caninvite', (context): ReturnValueOutVo => {
    // Reports the right as a value instead of throwing as teamOf does. The refusal text comes
    // along only if the answer is no.
    const { isTeamAdmin: returnValue } = rightsOf(context, db.teams.get(context.params.teamId));
    return { returnValue, message: returnValue ? '' : CAPTAINS_ONLY };
  }),
  get('/v3/me/teams/:teamId/invitations', context =>
    invitationsTo(teamOf(context)).map((invitation): PendingInvitation => {
      // Without a member record, the address stands in for the name and the invitation counts as
      // sent by mail.
      const member = db.members.find(invitation.memberId);
      return {
        id: invitation.id,
        memberName: member ? nameOf(member) : emailOf(invitation),
        memberLogo: member?.photo ?? '',
        email: emailOf(invitation),
        invitedDate: asDateTime(invitation.invitedOn),
        isInvitedByEmail: !member,
      };
    }),
  ),
  post('/v3/me/teams/:teamId/invite', invite),
  post('/v3/me/teams/:teamId/invitations/resend', context => {
    invitationOf(context).invitedOn = new Date();
  }),
  post('/v3/me/teams/:teamId/invitations/cancel', context => {
    db.invitations.remove(invitationOf(context).id);
  }),

  get('/networks/:networkId/members/search', ({ params, input, requireMember }) => {
    const isAtSchool = ({ memberships }: { memberships: { networkId: string }[] }) =>
      memberships.some(({ networkId }) => networkId === params.networkId);
    if (!isAtSchool(requireMember())) throw new ApiError(CODES.MUST_BE_SCHOOL_MEMBER, 'Please join the school first.');
    // A missing q becomes an empty text, which is part of every name, so the search then returns
    // all members of the school.
    const text = String(input.q ?? '').toLowerCase();
    return db.members
      .where(member => isAtSchool(member) && nameOf(member).toLowerCase().includes(text))
      .map(
        ({ id, firstName, lastName, email, photo }): SchoolMemberItem => ({
          id,
          firstName,
          lastName,
          email,
          avatarUrl: photo,
        }),
      );
  }),
];

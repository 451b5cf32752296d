/*
 * Gathers what a member has to answer: invitations to teams, requests to join teams they captain,
 * and forms to review. The list route turns each kind into a group of the same shape and drops the
 * empty ones. Accepting or rejecting a join request works on the player record, whose isConfirmed
 * tells a request from a place on the team. The marks for seen requests are kept in memory and
 * shared by all members, so they are gone after a restart.
 */
import { REQUEST_TYPE } from '../../src/core/AppConstants';
import type {
  PendingRequest,
  PendingRequestGroup,
  PendingRequestList,
} from '../../src/screens/me/pendingRequests/actions';
import { asDateTime, db, isCaptain, nameOf } from '../db';
import type { FormResponse, Player } from '../db/records';
import { ApiError, type Context, get, post } from '../router';
import { responsesToReview } from './formReviews';
import { formOf } from './teamForms';
import { deleteFreeAgent } from './teamSignUp';

/** The requests that a member has to answer. */

const { TEAM_MEMBER_INVITATION, TEAM_MEMBER_REQUEST, FORM_REVIEW_REQUEST } = REQUEST_TYPE;
/** The IDs of invitations and requests that the member has already seen. */
const viewed = new Set<string>();

/**
 * The count equals the number of items. It decides whether the group is sent at all and adds up to
 * the total.
 */
type Group = PendingRequestGroup & { count: number };

interface TeamRequest {
  id: string;
  teamId: string;
  message: string;
  date: Date;
}

/**
 * Serves invitations and join requests alike, because both concern a team. The callers have to
 * bring the finished message.
 */
const groupOf = (type: number, subject: string, requests: TeamRequest[]): Group => ({
  type,
  subject,
  count: requests.length,
  items: requests.map(
    ({ id, teamId, message, date }): PendingRequest => ({
      id,
      type,
      mainEntityId: teamId,
      mainEntityLogo: db.teams.get(teamId).logo,
      mainEntityName: db.teams.get(teamId).name,
      message,
      requestDate: asDateTime(date),
      viewed: viewed.has(id),
    }),
  ),
});

/**
 * Here the main entity is the response itself rather than a team, so its ID appears both as id and
 * as mainEntityId. These items carry no viewed mark.
 */
const formGroup = (responses: FormResponse[]): Group => ({
  type: FORM_REVIEW_REQUEST,
  subject: 'Forms to Review',
  count: responses.length,
  items: responses.map(({ id, formId, memberId }): PendingRequest => {
    const member = db.members.get(memberId);
    const { title, isRequired } = formOf(formId);
    return {
      id,
      type: FORM_REVIEW_REQUEST,
      mainEntityId: id,
      mainEntityName: title,
      requestMemberLogo: member.photo,
      requestMemberName: nameOf(member),
      isRequired,
    };
  }),
});

/** Throws unless the caller is the team's captain and the request is still open. */
function requestToJoin({ params, requireMember }: Context): Player {
  const player = db.players.get(params.id);
  // Asks only about this member and team, so the rights of the school's staff play no part.
  if (!isCaptain(requireMember().id, player.teamId)) throw new ApiError(1, 'Only the captain may answer this.');
  // Stops a second accept, and keeps a reject from removing a confirmed player.
  if (player.isConfirmed) throw new ApiError(1, 'This player is on the team already.');
  return player;
}

export const teamRequests = [
  get('/v3/me/newpendingrequests', (context): PendingRequestList & { count: number } => {
    const member = context.requireMember();
    const invitations = db.invitations.where(({ memberId }) => memberId === member.id);
    const players = db.players.where(({ teamId, isConfirmed }) => !isConfirmed && isCaptain(member.id, teamId));
    const requestList = [
      groupOf(
        TEAM_MEMBER_INVITATION,
        'Team Invitations',
        invitations.map(({ id, teamId, invitedById, invitedOn }) => ({
          id,
          teamId,
          message: `${nameOf(db.members.get(invitedById))} invites you to join ${db.teams.get(teamId).name}.`,
          date: invitedOn,
        })),
      ),
      groupOf(
        TEAM_MEMBER_REQUEST,
        'Team Requests',
        players.map(({ id, teamId, memberId, joinedOn }) => ({
          id,
          teamId,
          message: `${nameOf(db.members.get(memberId))} would like to join ${db.teams.get(teamId).name}.`,
          date: joinedOn,
        })),
      ),
      formGroup(responsesToReview(context)),
    ].filter(({ count }) => count > 0);
    // Two invitations and one form to review give two groups and a count of 3.
    return { count: requestList.reduce((sum, { count }) => sum + count, 0), requestList };
  }),
  post('/me/updaterequestviewstatus', ({ input, requireMember }) => {
    requireMember();
    // The input's values are the requests, whatever their keys. Entries without an ID are skipped.
    for (const request of Object.values(input)) if (request?.id) viewed.add(request.id);
  }),
  post('/me/teamrequests/:id/accept', context => {
    const player = requestToJoin(context);
    // Confirming the same record turns the request into a place on the team. Then the player's
    // free agent listings in that league can go.
    player.isConfirmed = true;
    deleteFreeAgent(player.memberId, db.teams.get(player.teamId));
  }),
  post('/me/teamrequests/:id/reject', context => {
    db.players.remove(requestToJoin(context).id);
  }),
];

import { CODES } from '../../src/core/AppConstants';
import type { JoinedTeam, MemberCandidate, MembersPage } from '../../src/screens/shared/memberSearch/records';
import type { AddPlayerResult, AddPlayerView } from '../../src/screens/team/addPlayer/actions';
import { db, hierarchyOf, nameOf, playerOf, rosterOf } from '../db';
import type { Member, Team } from '../db/records';
import { ApiError, type Context, post, type RawReply, refuse } from '../router';
import { screenView } from '../screenView';
import { packagesOf } from './addParticipant';
import {
  applyWaiverOption,
  createMember,
  membershipIn,
  newMemberForm,
  searchMembers,
  updateStudentId,
} from './memberSearch';
import { isStaffOrOfficial } from './schoolLinks';
import { STUDENTS_WITHOUT_ACCOUNT } from './sessionCheckIn';
import { createPlayer, isNomad } from './teamSignUp';

/** Throws unless the caller is on the staff of the team's school, or one of its officials. */
function requireEditableTeam(context: Context, teamId: string) {
  const team = db.teams.get(teamId);
  const { league, network } = hierarchyOf(team);
  if (!isStaffOrOfficial(context, network.id)) context.requireStaff(network.id);
  return { team, league, networkId: network.id };
}

const isOnTeam = (team: Team) => (member: Member) => !!playerOf(member.id, team.id)?.isConfirmed;

const teamsOf = (memberId: string) =>
  db.players
    .where(player => player.memberId === memberId && player.isConfirmed)
    .map(({ teamId }): JoinedTeam => {
      const team = db.teams.get(teamId);
      const { league, sport } = hierarchyOf(team);
      const divisionName = league.isDivisionLevel ? db.divisions.find(team.divisionId)?.name : '';
      return { sportName: sport.name, leagueName: league.name, divisionName, teamName: team.name };
    });

const NOT_PAID = 'The player has not paid.';

/** Adds a player. Returns a refusal if the staff have to decide something first, for example about the fee. */
function add(context: Context): AddPlayerResult | RawReply {
  const { ignoreRestrictions, players } = context.input;
  const { team, league, networkId } = requireEditableTeam(context, context.params.teamId!);
  const [{ memberId, waiverOption, jerseyNumber, ...player }] = players;
  const member = db.members.get(memberId);
  const membership = membershipIn(member, networkId);
  if (isOnTeam(team)(member)) throw new ApiError(1, 'This member is on the team already.');

  const isFull = rosterOf(team.id).length >= league.maxPlayers;
  if ((isFull || (isNomad(member, team) && !player.isNomad)) && !ignoreRestrictions) {
    const errorMsg = isFull
      ? `${team.name} is full.`
      : `<b>${member.firstName}</b> plays for another team of ${league.name}.`;
    const joinAsNomadPlayers = isFull ? [] : [{ name: nameOf(member) }];
    return { ineligiblePlayers: [], notAllowJoinPlayers: [{ errorMsg }], joinAsNomadPlayers };
  }
  const packages = packagesOf(member);
  if (league.chargePlayer && !player.packageId) {
    if (player.isUsePackage && packages.length) return refuse(CODES.NEED_TO_CHOOSE_PACKAGE, NOT_PAID, packages);
    if (player.checkIfNeedShowPaymentAlert) return refuse(CODES.REQUIRE_PAYMENT, NOT_PAID);
  }
  applyWaiverOption(membership, waiverOption);
  createPlayer(team, member, {
    isCaptain: false,
    isConfirmed: true,
    hasPaid: !league.chargePlayer || !!player.packageId,
    jerseyNumber: String(jerseyNumber),
  });
  return { ineligiblePlayers: [], notAllowJoinPlayers: [], joinAsNomadPlayers: [] };
}

/** The demo school has uploaded a sheet of student IDs. It holds all those that begin with 7. */
const isOnSheet = (studentId: string) => !studentId || studentId.startsWith('7');

export const addPlayer = [
  post('/v3/views/mobile/teams/addplayer', context => {
    const { team, networkId } = requireEditableTeam(context, context.input.entityId);
    return screenView<AddPlayerView>(context, {
      teamAddPlayerVm: {
        ...newMemberForm(networkId),
        schoolId: networkId,
        useJerseyNumbers: true,
        teamJerseyDic: Object.fromEntries(rosterOf(team.id).map(({ jerseyNumber }) => [jerseyNumber, true])),
        enableNomadJoining: true,
      },
    });
  }),
  post('/v3/teams/:teamId/searchmembers', (context): MembersPage => {
    const { team, networkId } = requireEditableTeam(context, context.params.teamId!);
    const { memberList, ...page } = searchMembers(context, networkId, isOnTeam(team));
    const known = STUDENTS_WITHOUT_ACCOUNT.get(String(context.input.sid));
    return {
      ...page,
      memberList: memberList.map((one): MemberCandidate => ({ ...one, memberTeams: teamsOf(one.memberId) })),
      studentInfoFromSso: known && {
        firstName: known.firstName,
        lastName: known.lastName,
        studentEmail: known.email,
      },
    };
  }),
  post('/v3/teams/:teamId/players/add', add),
  post('/v3/teams/:teamId/members/addnew', context => {
    const { team, networkId } = requireEditableTeam(context, context.params.teamId!);
    const { inputSid, actionType, jerseyNumber } = context.input;
    if (!isOnSheet(String(inputSid ?? '')) && !actionType) {
      throw new ApiError(CODES.SID_NOT_IN_SHEET, 'This student ID is not on the sheet of your school.');
    }
    const fields = { isCaptain: false, isConfirmed: true, hasPaid: false, jerseyNumber: String(jerseyNumber ?? '') };
    createPlayer(team, createMember(context, networkId), fields);
  }),
  post('/teams/:teamId/players/:memberId/updatesid', context => {
    const { networkId } = requireEditableTeam(context, context.params.teamId!);
    updateStudentId(context, networkId, context.params.memberId!);
  }),
];

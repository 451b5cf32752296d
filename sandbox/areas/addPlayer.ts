import { CODES } from '../../src/core/AppConstants';
import type { JoinedTeam, MemberCandidate, MembersPage } from '../../src/screens/shared/memberSearch/records';
import type { AddPlayerResult, AddPlayerView } from '../../src/screens/team/addPlayer/actions';
import { ApiProblem, type Context, post, type RawReply, refuse } from '../router';
import { nameOf, placeOf, playerOf, rosterOf, school } from '../school';
import type { Member, Team } from '../school/records';
import { screenView } from '../screenView';
import { packagesOf } from './addParticipant';
import {
  createMember,
  membershipIn,
  newMemberForm,
  searchMembers,
  settleWaiver,
  updateStudentId,
} from './memberSearch';
import { worksAt } from './schoolLinks';
import { EXPECTED } from './sessionCheckIn';
import { isNomad, seat } from './teamSignUp';

/** The team of a call by the staff of its school, or by one of its officials. */
function staffTeam(context: Context, teamId: string) {
  const team = school.teams.get(teamId);
  const { league, network } = placeOf(team);
  if (!worksAt(context, network.id)) context.requireStaff(network.id);
  return { team, league, networkId: network.id };
}

const isOn = (team: Team) => (member: Member) => !!playerOf(member.id, team.id)?.isConfirmed;

const teamsOf = (memberId: string) =>
  school.players
    .where(player => player.memberId === memberId && player.isConfirmed)
    .map(({ teamId }): JoinedTeam => {
      const team = school.teams.get(teamId);
      const { league, sport } = placeOf(team);
      const divisionName = league.isDivisionLevel ? school.divisions.find(team.divisionId)?.name : '';
      return { sportName: sport.name, leagueName: league.name, divisionName, teamName: team.name };
    });

const NOT_PAID = 'The player has not paid.';

/** Stops and asks wherever the staff has not decided yet. */
function add(context: Context): AddPlayerResult | RawReply {
  const { ignoreRestrictions, players } = context.input;
  const { team, league, networkId } = staffTeam(context, context.params.teamId!);
  const [{ memberId, waiverOption, jerseyNumber, ...player }] = players;
  const member = school.members.get(memberId);
  const membership = membershipIn(member, networkId);
  if (isOn(team)(member)) throw new ApiProblem(1, 'This member is on the team already.');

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
  settleWaiver(membership, waiverOption);
  seat(team, member, {
    isCaptain: false,
    isConfirmed: true,
    hasPaid: !league.chargePlayer || !!player.packageId,
    jerseyNumber: String(jerseyNumber),
  });
  return { ineligiblePlayers: [], notAllowJoinPlayers: [], joinAsNomadPlayers: [] };
}

/** The sheet of student IDs that the school has uploaded holds those that begin with a 7. */
const isOnSheet = (studentId: string) => !studentId || studentId.startsWith('7');

export const addPlayer = [
  post('/v3/views/mobile/teams/addplayer', context => {
    const { team, networkId } = staffTeam(context, context.input.entityId);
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
    const { team, networkId } = staffTeam(context, context.params.teamId!);
    const { memberList, ...page } = searchMembers(context, networkId, isOn(team));
    const known = EXPECTED.get(String(context.input.sid));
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
    const { team, networkId } = staffTeam(context, context.params.teamId!);
    const { inputSid, actionType, jerseyNumber } = context.input;
    if (!isOnSheet(String(inputSid ?? '')) && !actionType) {
      throw new ApiProblem(CODES.SID_NOT_IN_SHEET, 'This student ID is not on the sheet of your school.');
    }
    const own = { isCaptain: false, isConfirmed: true, hasPaid: false, jerseyNumber: String(jerseyNumber ?? '') };
    seat(team, createMember(context, networkId), own);
  }),
  post('/teams/:teamId/players/:memberId/updatesid', context => {
    const { networkId } = staffTeam(context, context.params.teamId!);
    updateStudentId(context, networkId, context.params.memberId!);
  }),
];

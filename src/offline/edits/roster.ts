import { isSameId, memberName } from '@/core/utils';
import type { GameEditScoreVm, GameMember } from '../gameRecord';
import { refuse, refuseInvalid, requireAdmin, requireClock, requireEditor, requireSide } from './refusals';

const TEXTS = 'screens.game.gameOfflineProcessor';
const SIDES = [1, 2] as const;

type Id = GameMember['memberId'];

export interface Attendance {
  memberId: Id;
  isPlayed: boolean;
}
export interface PlayersAttendance {
  team1PlayersAttendance: Attendance[];
  team2PlayersAttendance: Attendance[];
}

export function saveAttendance(game: GameEditScoreVm, request: PlayersAttendance) {
  requireEditor(game, 'GameApi.SavePlayerAttendance');
  for (const side of SIDES) {
    const entries = request[`team${side}PlayersAttendance`] ?? [];
    for (const member of game[`team${side}GameMembers`] ?? []) {
      const entry = entries.find(({ memberId }) => memberId === member.memberId);
      if (entry) member.played = entry.isPlayed;
    }
  }
  return game;
}

export interface JerseyNumber {
  teamMemberId: Id;
  /** Empty if the player is to have no number. */
  jerseyNumber: string;
}

/** If another player of the team has the number, that player loses it. */
export function saveJerseyNumber(game: GameEditScoreVm, { teamMemberId, jerseyNumber }: JerseyNumber) {
  if (!teamMemberId) refuseInvalid('Team Member Id');
  requireEditor(game, 'GameApi.SaveTeamStats');
  const isMember = (member: GameMember) => member.teamMemberId === teamMemberId;
  const team = [game.team1GameMembers, game.team2GameMembers].find(members => members?.some(isMember));
  const holder = jerseyNumber && team?.find(member => member.jerseyNumber === jerseyNumber);
  if (holder) holder.jerseyNumber = '';
  const member = team?.find(isMember);
  if (member) member.jerseyNumber = jerseyNumber;
  return game;
}

export function resetJerseyNumbers(game: GameEditScoreVm) {
  requireEditor(game, 'GameApi.ResetJerseyNumber');
  for (const side of SIDES) for (const member of game[`team${side}GameMembers`] ?? []) member.jerseyNumber = '';
  return game;
}

interface MoveUp {
  teamId: unknown;
  teamMemberId: Id;
  /** The member's place as the user saw it. */
  currentOrder: number;
}

const orderOf = ({ attendOrder }: GameMember) => Number(attendOrder) || 0;

/** Swaps the member with the one above. */
export function moveUpRosterOrder(game: GameEditScoreVm, { teamId, teamMemberId, currentOrder }: MoveUp) {
  const side = requireSide(game, teamId);
  if (currentOrder < 0) refuseInvalid('Current Order');
  if (currentOrder === 0) refuse(`${TEXTS}.initRosterOrderFirst`);
  if (currentOrder === 1) refuse(`${TEXTS}.alreadyTheFirstOne`);
  requireAdmin(game, 'TeamApi.UpdateRosterOrder');
  const members = game[`team${side}GameMembers`] ?? [];
  for (const member of members) {
    if (orderOf(member) === currentOrder - 1) member.attendOrder = currentOrder;
    // If somebody else has moved the member up already, the line above has undone that, and this one restores it.
    if (member.teamMemberId === teamMemberId) member.attendOrder = orderOf(member) - 1;
  }
  members.sort((one, other) => orderOf(one) - orderOf(other));
  return game;
}

interface OnCourt {
  teamId: unknown;
  teamMemberId: Id;
  isPlaying: boolean;
}

export function updateIsPlaying(game: GameEditScoreVm, { teamId, teamMemberId, isPlaying }: OnCourt) {
  const side = requireSide(game, teamId);
  requireClock(game);
  requireAdmin(game, 'TeamApi.UpdateRosterOrder');
  const member =
    game[`team${side}GameMembers`]?.find(one => one.teamMemberId === teamMemberId) ?? refuseInvalid('Member Id');
  member.isMemberPlaying = isPlaying;
  return game;
}

/** The player who was checked in, as the check-in pages show them. */
export interface SwipePlayer {
  id: Id;
  name: string;
  playerIcon: {
    isUseAvatar: boolean;
    memberLogo?: string;
    memberName: string;
    avatarName: string;
    avatarBackgroundColor: string;
  };
}

export interface CheckInRequest {
  entityId: Id;
  /** 0 if `entityId` is a member's ID. Otherwise it is a student ID. */
  checkInTypeOption?: number;
}

/** Compares IDs as texts: cards and codes contain texts, but the server's IDs may be numbers. */
const matchesRequest =
  ({ entityId, checkInTypeOption }: CheckInRequest) =>
  ({ memberId, studentId }: GameMember): boolean =>
    isSameId(checkInTypeOption === 0 ? memberId : studentId, entityId);

/** Finds the player whom a check-in is for. */
export const playerOf = (game: GameEditScoreVm, request: CheckInRequest): GameMember | undefined =>
  SIDES.flatMap(side => game[`team${side}GameMembers`] ?? []).find(matchesRequest(request));

function checkIn(game: GameEditScoreVm, isPlayer: (member: GameMember) => boolean): SwipePlayer {
  const [player = refuse('services.offline.game.scanCheckInOfflineProcessor.notRegisteredGame'), twin] = SIDES.flatMap(
    side => game[`team${side}GameMembers`]?.find(isPlayer) ?? [],
  );
  for (const member of [player, twin]) if (member) member.played = true;
  const { memberId, firstName, lastName, photo } = player;
  const name = memberName(player);
  const avatarName = [firstName, lastName].map(part => part?.charAt(0)).join('');
  return {
    id: memberId,
    name,
    playerIcon: {
      isUseAvatar: true,
      memberLogo: photo,
      memberName: name,
      avatarName,
      avatarBackgroundColor: '#808080',
    },
  };
}

/** Checks in the player whose code the camera has read. */
export function checkInByCode(game: GameEditScoreVm, request: CheckInRequest): SwipePlayer {
  if (!request.entityId) refuseInvalid('Player Id');
  requireAdmin(game, 'GameApi.CheckInPlayer');
  return checkIn(game, matchesRequest(request));
}

/** Checks in the player whose card was swiped. Cards contain a student ID. */
export function checkInByCard(game: GameEditScoreVm, { entityId }: CheckInRequest): SwipePlayer {
  if (!entityId) refuseInvalid('student Id');
  requireAdmin(game, 'GameApi.SwipeCardCheckInPlayer');
  return checkIn(game, member => isSameId(member.studentId, entityId));
}

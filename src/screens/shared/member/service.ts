import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { sequential } from '@/core/api/sequential';
import { operation } from '@/core/store/slice';
import { attendanceAnswered } from '../broadcasts';
import type {
  ActiveTeamList,
  EventsView,
  InactiveTeamList,
  MemberEventRow,
  MemberStatsVm,
  PlayerInfoVm,
  TeamInvitationItem,
} from './records';

/** A member's answer for a coming game, as the server stores it. */
export type GameAttendanceStatus = 'Yes' | 'No' | 'Maybe';

const ofTeam = (teamId: string, operation: string) => `/v3/me/teams/${encodeURIComponent(teamId)}/${operation}`;
const memberView = (name: string, entityId: string, onSuccess: OnSuccess<any>, onFailure: OnFailure) =>
  ApiService.post(
    `/v3/views/mobile/members/${name}`,
    { entityId, entityType: ENTITY_TYPE.MEMBER },
    onSuccess,
    onFailure,
  );

export const MembersService = {
  /** `top` teams, or all of them with -1. */
  getActiveTeams(memberId: string, top: number, onSuccess: OnSuccess<ActiveTeamList>, onFailure: OnFailure) {
    ApiService.get('/v3/members/getactiveteams', { memberId, top }, onSuccess, onFailure);
  },
  getInActiveTeams(memberId: string, onSuccess: OnSuccess<InactiveTeamList>, onFailure: OnFailure) {
    ApiService.get('/v3/members/getinactiveteams', { memberId }, onSuccess, onFailure);
  },
  getMemberGamesByEntity(
    memberId: string,
    entityId: string,
    entityType: string,
    start: string,
    end: string,
    onSuccess: OnSuccess<MemberEventRow[] | null>,
    onFailure: OnFailure,
  ) {
    const range = { memberId, entityId, entityType, start, end };
    ApiService.get('/v3/members/getmembereventsbyentity', range, onSuccess, onFailure);
  },
  getGameStats(memberId: string, onSuccess: OnSuccess<MemberStatsVm>, onFailure: OnFailure) {
    ApiService.get('/v3/members/getmemberstats', { memberId }, onSuccess, onFailure);
  },
  getTeamInvitation(onSuccess: OnSuccess<TeamInvitationItem[] | null>, onFailure: OnFailure) {
    ApiService.get('/me/teaminvitations', {}, onSuccess, onFailure);
  },
  rejectTeamInvitation(id: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(`/me/teaminvitations/${encodeURIComponent(id)}/reject`, {}, onSuccess, onFailure);
  },
  /** Replies with the numbers of the game's answers: "yes|no|maybe". */
  updateGameAttendanceStatus: sequential(
    (
      teamID: string,
      gameID: number | string,
      gameType: number,
      attendanceStatus: GameAttendanceStatus,
      onSuccess: OnSuccess<string>,
      onFailure: OnFailure,
    ) => {
      const answer = { teamID, gameID, gameType, attendanceStatus };
      ApiService.post('/v3/members/updategameattendancestatus', answer, onSuccess, onFailure);
    },
    (teamID, gameID, gameType) => [`${teamID} ${gameType} ${gameID}`],
  ),
  cancelJoinTeamRequest(teamId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(ofTeam(teamId, 'requests/cancel'), {}, onSuccess, onFailure);
  },
  resendJoinTeamRequest(teamId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(ofTeam(teamId, 'requests/resend'), {}, onSuccess, onFailure);
  },
  cancelTShirtLink(teamId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(ofTeam(teamId, 'canceltshirtlink'), {}, onSuccess, onFailure);
  },
  getPlayerInfo(memberId: string, onSuccess: OnSuccess<PlayerInfoVm>, onFailure: OnFailure) {
    memberView('getTeamPlayerInfo', memberId, onSuccess, onFailure);
  },
  getEventInfo(memberId: string, onSuccess: OnSuccess<EventsView>, onFailure: OnFailure) {
    memberView('getEventsInfo', memberId, onSuccess, onFailure);
  },
};

/** The operation by which a member says whether they come to a game, for each team apart. */
export const answeringForGame = () =>
  operation(MembersService.updateGameAttendanceStatus, {
    skipsAccountCheck: true,
    target: teamId => teamId,
    args: (teamId, gameId, gameType, attendanceStatus) => ({ teamId, gameId, gameType, attendanceStatus }),
    broadcast: ({ data, start: { teamId, gameId, gameType, attendanceStatus } }) =>
      attendanceAnswered({ teamId, gameId, gameType, rsvpNote: `${data}|${attendanceStatus}` }),
  });

import { ENTITY_TYPE } from '@/core/AppConstants';
import { endpoint, get, post } from '@/core/api/endpoint';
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

/** A member's answer whether they will come to a game, as the server stores it. */
export type GameAttendanceStatus = 'Yes' | 'No' | 'Maybe';

const teamPath = (teamId: string, operation: string) => `/v3/me/teams/${encodeURIComponent(teamId)}/${operation}`;
const memberView = <View>(name: string, entityId: string) =>
  post<View>(`/v3/views/mobile/members/${name}`, { entityId, entityType: ENTITY_TYPE.MEMBER });

export const MembersService = {
  /** `top` teams, or all of them with -1. */
  getActiveTeams: endpoint((memberId: string, top: number) =>
    get<ActiveTeamList>('/v3/members/getactiveteams', { memberId, top }),
  ),
  getInActiveTeams: endpoint((memberId: string) => get<InactiveTeamList>('/v3/members/getinactiveteams', { memberId })),
  getMemberGamesByEntity: endpoint(
    (memberId: string, entityId: string, entityType: string, start: string, end: string) =>
      get<MemberEventRow[] | null>('/v3/members/getmembereventsbyentity', {
        memberId,
        entityId,
        entityType,
        start,
        end,
      }),
  ),
  getGameStats: endpoint((memberId: string) => get<MemberStatsVm>('/v3/members/getmemberstats', { memberId })),
  getTeamInvitation: endpoint(() => get<TeamInvitationItem[] | null>('/me/teaminvitations', {})),
  rejectTeamInvitation: endpoint((id: string) => post(`/me/teaminvitations/${encodeURIComponent(id)}/reject`, {})),
  /** Replies with the numbers of the game's answers: "yes|no|maybe". */
  updateGameAttendanceStatus: sequential(
    endpoint((teamID: string, gameID: number | string, gameType: number, attendanceStatus: GameAttendanceStatus) =>
      post<string>('/v3/members/updategameattendancestatus', { teamID, gameID, gameType, attendanceStatus }),
    ),
    (teamID, gameID, gameType) => [`${teamID} ${gameType} ${gameID}`],
  ),
  cancelJoinTeamRequest: endpoint((teamId: string) => post(teamPath(teamId, 'requests/cancel'), {})),
  resendJoinTeamRequest: endpoint((teamId: string) => post(teamPath(teamId, 'requests/resend'), {})),
  cancelTShirtLink: endpoint((teamId: string) => post(teamPath(teamId, 'canceltshirtlink'), {})),
  getPlayerInfo: endpoint((memberId: string) => memberView<PlayerInfoVm>('getTeamPlayerInfo', memberId)),
  getEventInfo: endpoint((memberId: string) => memberView<EventsView>('getEventsInfo', memberId)),
};

/** The operation that sends a member's answer whether they will come to a game. It runs separately for each team. */
export const attendanceOperation = () =>
  operation(MembersService.updateGameAttendanceStatus, {
    target: teamId => teamId,
    args: (teamId, gameId, gameType, attendanceStatus) => ({ teamId, gameId, gameType, attendanceStatus }),
    broadcast: ({ data, start: { teamId, gameId, gameType, attendanceStatus } }) =>
      attendanceAnswered({ teamId, gameId, gameType, rsvpNote: `${data}|${attendanceStatus}` }),
  });

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type TabKey, type TabReply, tabPath } from '@/ui/components/tabs/tabsState';
import type { RoleChangeRequest, TeamContext } from './records';

const id = encodeURIComponent;

/** The choice of a captain who leaves without naming a successor. */
export const DELETE_TEAM = 'Delete_team';

export interface CaptainLeaveRequest {
  teamId: string;
  newCaptainId: string;
  deleteTeam: boolean;
  sentTextMessage: boolean;
}
export interface Successor {
  id: string;
  name: string;
}

export interface TeamConversation {
  conversationId: string;
  subject: string;
}

export const TeamDefaultService = {
  loadViewModel(teamId: string, view: TabKey, onSuccess: OnSuccess<TabReply & TeamContext>, onFailure: OnFailure) {
    ApiService.get(`/v3/views/mobile/teams/default/${tabPath(view)}`, { id: teamId }, onSuccess, onFailure);
  },

  getPaymentUrl(
    teamId: string,
    payfor: string | number | undefined,
    onSuccess: OnSuccess<string>,
    onFailure: OnFailure,
  ) {
    ApiService.get(`/teams/${id(teamId)}/paymenturl`, { payfor }, onSuccess, onFailure);
  },

  leaveTeam(teamId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(`/v3/teams/${id(teamId)}/leaveteam`, null, onSuccess, onFailure);
  },

  /** Who may follow the captain. */
  getCaptainLeaveTeamVM(teamId: string, onSuccess: OnSuccess<Successor[] | null>, onFailure: OnFailure) {
    ApiService.get(`/v3/teams/${id(teamId)}/views/captainleaveteam`, null, onSuccess, onFailure);
  },

  captainLeaveTeam(teamId: string, vo: CaptainLeaveRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(`/v3/teams/${id(teamId)}/captainleaveteam`, { ...vo }, onSuccess, onFailure);
  },

  removeTeamMember(memberId: string, teamId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/teams/removeTeamMember', { memberId, teamId }, onSuccess, onFailure);
  },

  editTeamMemberRole(inVO: RoleChangeRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/teams/editteammemberrole', { ...inVO }, onSuccess, onFailure);
  },

  getTeamConversation(vo: { teamId: string }, onSuccess: OnSuccess<TeamConversation>, onFailure: OnFailure) {
    ApiService.post('/v3/teams/getteamconversation', vo, onSuccess, onFailure);
  },
};

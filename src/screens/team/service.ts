import { endpoint, get, post } from '@/core/api/endpoint';
import { type TabKey, type TabReply, tabPath } from '@/ui/components/tabs/tabsState';
import type { RoleChangeRequest, TeamContext } from './records';

const id = encodeURIComponent;

/** In the list of successors, the option that deletes the team. */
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
  loadViewModel: endpoint((teamId: string, view: TabKey) =>
    get<TabReply & TeamContext>(`/v3/views/mobile/teams/default/${tabPath(view)}`, { id: teamId }),
  ),

  getPaymentUrl: endpoint((teamId: string, payfor: string | number | undefined) =>
    get<string>(`/teams/${id(teamId)}/paymenturl`, { payfor }),
  ),

  leaveTeam: endpoint((teamId: string) => post(`/v3/teams/${id(teamId)}/leaveteam`, null)),

  /** Loads the members who can become the next captain. */
  getCaptainLeaveTeamVM: endpoint((teamId: string) =>
    get<Successor[] | null>(`/v3/teams/${id(teamId)}/views/captainleaveteam`, null),
  ),

  captainLeaveTeam: endpoint((teamId: string, vo: CaptainLeaveRequest) =>
    post(`/v3/teams/${id(teamId)}/captainleaveteam`, { ...vo }),
  ),

  removeTeamMember: endpoint((memberId: string, teamId: string) =>
    post('/v3/teams/removeTeamMember', { memberId, teamId }),
  ),

  editTeamMemberRole: endpoint((inVO: RoleChangeRequest) => post('/v3/teams/editteammemberrole', { ...inVO })),

  getTeamConversation: endpoint((vo: { teamId: string }) =>
    post<TeamConversation>('/v3/teams/getteamconversation', vo),
  ),
};

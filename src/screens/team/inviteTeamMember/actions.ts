import { CODES } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';

export interface PendingInvitation {
  id: string;
  memberName: string;
  memberLogo?: string;
  email: string;
  invitedDate: string | null;
  isInvitedByEmail: boolean;
}

export interface SchoolMemberItem {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
  avatarUrl?: string;
}

/** What became of each address, in names; the last list holds messages. */
export interface SendInvitationResponse {
  joinedMemberList: string[] | null;
  alreadyInvitedMemberList: string[] | null;
  unableJoinedDueToClosedMemberList: string[] | null;
  unableJoinedUnknowMemberErrorMessageList: string[] | null;
}

export interface TeamSchool {
  network: { id: string };
}

interface InviteVm {
  /** The team's school, whose members are searched. */
  networkId: string;
  pendingInvitation: PendingInvitation[];
}

const id = encodeURIComponent;
const ofTeam = (teamId: string, endpoint: string) => `/v3/me/teams/${id(teamId)}/${endpoint}`;

const getPendingInvitation = (teamId: string, onSuccess: OnSuccess<PendingInvitation[] | null>, onFailure: OnFailure) =>
  ApiService.get(ofTeam(teamId, 'invitations'), {}, onSuccess, onFailure);

/** Asks first whether the member may invite to the team at all; a refusal says why not. */
function getVM(teamId: string, onSuccess: OnSuccess<InviteVm>, onFailure: OnFailure) {
  const loadInvitations = ({ network }: TeamSchool) =>
    getPendingInvitation(
      teamId,
      pendingInvitation => onSuccess({ networkId: network.id, pendingInvitation: pendingInvitation ?? [] }),
      onFailure,
    );
  ApiService.get(
    ofTeam(teamId, 'caninvite'),
    {},
    ({ returnValue, message }) => {
      if (returnValue) ApiService.get(`/teams/${id(teamId)}`, {}, loadInvitations, onFailure);
      else onFailure({ code: CODES.ACCESS_VIOLATION, message });
    },
    onFailure,
  );
}

const searchMember = (
  networkId: string,
  q: string,
  onSuccess: OnSuccess<SchoolMemberItem[] | null>,
  onFailure: OnFailure,
) => ApiService.get(`/networks/${id(networkId)}/members/search`, { q }, onSuccess, onFailure);

function sendInvitation(
  teamId: string,
  emails: string[],
  message: string,
  onSuccess: OnSuccess<SendInvitationResponse>,
  onFailure: OnFailure,
) {
  ApiService.post(ofTeam(teamId, 'invite'), { message, emails, url: '', emailType: -1 }, onSuccess, onFailure);
}

/** Sends a pending invitation again, or takes it back. */
const change = (endpoint: 'resend' | 'cancel') =>
  operation(
    (teamId: string, invitation: PendingInvitation, onSuccess: OnSuccess, onFailure: OnFailure) => {
      const query = `invitationId=${id(invitation.id)}&invitedByEmail=${invitation.isInvitedByEmail}`;
      ApiService.post(ofTeam(teamId, `invitations/${endpoint}?${query}`), {}, onSuccess, onFailure);
    },
    { skipsAccountCheck: true, target: (_teamId, invitation) => invitation.id },
  );

export const inviteMember = defineSlice(
  'screens.team.inviteMember',
  { ...emptySlice<InviteVm>(), searchMemberResponse: null as SchoolMemberItem[] | null },
  {
    loadScreenView: commonView(),
    getVM: query(getVM, { skipsAccountCheck: true, done: (state, { data }) => ({ ...state, viewModel: data }) }),
    searchMember: query(searchMember, {
      skipsAccountCheck: true,
      done: (state, { data }) => ({ ...state, searchMemberResponse: data ?? [] }),
      failed: state => ({ ...state, searchMemberResponse: null }),
    }),
    sendInvitation: operation(sendInvitation, {
      skipsAccountCheck: true,
      args: (_teamId, emails, message) => ({ emails, message }),
    }),
    resendInvitation: change('resend'),
    cancelInvitation: change('cancel'),
    refreshPendingInvitation: query(getPendingInvitation, {
      skipsAccountCheck: true,
      done: (state, { data }) => ({
        ...state,
        viewModel: state.viewModel && { ...state.viewModel, pendingInvitation: data ?? [] },
      }),
    }),
  },
);

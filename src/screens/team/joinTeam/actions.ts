import { endpoint, get, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import type { JoinTeamNavParams } from '@/core/navigation/pageParams';
import { SID_STATE, sidHandlers, sidRequest } from '@/core/sidRequest';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { invitationRefused } from '../../shared/broadcasts';
import { MembersService } from '../../shared/member/service';
import type { SignUpVm } from '../../shared/signUp/records';
import type { JoinTeamVO } from './request';

export interface JoinTeamVm extends SignUpVm {
  /** The page asks a single question instead of showing the form. */
  skipinput?: boolean;
  showRequestMessage?: boolean;
  showJerseyNumbers?: boolean;
}

export interface JoinTeamView {
  teamName: string;
  schoolId: string;
  /** True if the member asks to join, false if the member answers an invitation. */
  isRequestView: boolean;
  /** The ID of the invitation. */
  teamMemberId: string;
  isJoiningAsNomad?: boolean;
  /** HTML. */
  nomadPolicy?: string;
  joinStatus?: number;
  joinTeamVm: JoinTeamVm;
}
/** The `joinStatus` of a member who has already asked to join the team, or has joined it. */
export const JOIN_STATUS = { REQUESTED: 2, JOINED: 3 };

const getJoinTeamVM = endpoint((params: JoinTeamNavParams) => {
  const { teamId: team, quizResultId: quizresult, skipQuiz: skipquiz } = params;
  return get<JoinTeamView>('/v3/me/views/jointeam', { team, quizresult, skipquiz });
});

const sendJoinTeam = endpoint((view: JoinTeamView, vo: JoinTeamVO) => {
  const path = view.isRequestView
    ? `/me/teams/${encodeURIComponent(vo.teamId)}/join`
    : `/me/teaminvitations/${encodeURIComponent(view.teamMemberId)}/accept`;
  return post(path, vo);
});

const KEY = 'screens.team.joinTeam';

export const joinTeam = defineSlice(
  KEY,
  { ...emptySlice<JoinTeamView>(), ...SID_STATE },
  {
    loadScreenView: commonView(),
    getVM: query(getJoinTeamVM, { done: (state, { data }) => ({ ...state, viewModel: data }) }),
    joinTeam: operation(sendJoinTeam),
    rejectInvitation: operation(MembersService.rejectTeamInvitation, {
      args: invitationId => ({ invitationId }),
      broadcast: ({ start }) => invitationRefused({ invitationId: start.invitationId }),
    }),
    sendSidRequest: sidRequest(),
  },
  sidHandlers(KEY),
);

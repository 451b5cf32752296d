import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { SchoolFormVm } from '../../shared/schoolForm/records';

export interface JoinNetworkVm {
  /** Nobody has to approve it. */
  canMemberAutoJoin: boolean;
  needFillExtraInfo: boolean;
  /** The school admits members by the domain of their mail address. */
  isPrivateSchool: boolean;
  matchedEmailDomains?: string[] | null;
  /** Markup. */
  contactInfo?: string;
  registerVm?: SchoolFormVm;
}

/** Where the school asks nothing, its reply was the joining. */
export const hasJoinedBy = (vm: JoinNetworkVm | null) => !!vm?.canMemberAutoJoin && !vm.needFillExtraInfo;

type JoinNetworkVO = {
  status?: string;
  gradYear: string | number;
  schoolId: string;
  answers: { id: string; answer: string }[];
  requestMessage: string;
};

export interface JoinNetworkResponse {
  type: number;
}
/** The school's administrators have to approve it first. */
export const REQUEST_SENT = 1;

const getJoinNetworkVM = (networkId: string, onSuccess: OnSuccess<JoinNetworkVm>, onFailure: OnFailure) =>
  ApiService.get(`/v3/members/views/joinnetwork?networkId=${encodeURIComponent(networkId)}`, {}, onSuccess, onFailure);

const sendJoinNetwork = (
  networkId: string,
  body: JoinNetworkVO,
  onSuccess: OnSuccess<JoinNetworkResponse>,
  onFailure: OnFailure,
) => ApiService.post(`/v3/members/joinnetwork?networkId=${encodeURIComponent(networkId)}`, body, onSuccess, onFailure);

export const joinNetwork = defineSlice('screens.network.joinNetwork', emptySlice<JoinNetworkVm>(), {
  loadScreenView: commonView(),
  getVM: query(getJoinNetworkVM, {
    skipsAccountCheck: true,
    done: (state, { data }) => ({ ...state, viewModel: data }),
  }),
  joinNetwork: operation(sendJoinNetwork, { skipsAccountCheck: true }),
});

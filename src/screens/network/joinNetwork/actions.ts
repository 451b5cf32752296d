import { endpoint, get, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { SchoolFormVm } from '../../shared/schoolForm/records';

export interface JoinNetworkVm {
  /** The member can join without an approval. */
  canMemberAutoJoin: boolean;
  needFillExtraInfo: boolean;
  /** The school admits members by the domain of their email address. */
  isPrivateSchool: boolean;
  matchedEmailDomains?: string[] | null;
  /** Markup. */
  contactInfo?: string;
  registerVm?: SchoolFormVm;
}

/** Returns true if loading the page has already made the member join, because the school asks no questions. */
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
/** The `type` of the reply if the school's administrators have to approve the request first. */
export const REQUEST_SENT = 1;

const getJoinNetworkVM = endpoint((networkId: string) =>
  get<JoinNetworkVm>(`/v3/members/views/joinnetwork?networkId=${encodeURIComponent(networkId)}`, {}),
);

const sendJoinNetwork = endpoint((networkId: string, body: JoinNetworkVO) =>
  post<JoinNetworkResponse>(`/v3/members/joinnetwork?networkId=${encodeURIComponent(networkId)}`, body),
);

export const joinNetwork = defineSlice('screens.network.joinNetwork', emptySlice<JoinNetworkVm>(), {
  loadScreenView: commonView(),
  getVM: query(getJoinNetworkVM, {
    skipsAccountCheck: true,
    done: (state, { data }) => ({ ...state, viewModel: data }),
  }),
  joinNetwork: operation(sendJoinNetwork, { skipsAccountCheck: true }),
});

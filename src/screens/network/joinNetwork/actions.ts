import { endpoint, get, post } from '@/core/api/endpoint';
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
  joinNetwork: operation(sendJoinNetwork),
});

import { endpoint, get } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';
import { membershipChanged, schoolLeft } from '../../shared/broadcasts';

/** One of the member's schools, with the school's data about the member. */
export interface MembershipItem {
  schoolId: string;
  schoolName: string;
  schoolLogo?: string;
  studentId?: string;
  info?: string;
  affiliationName?: string;
  /** The member's picture at the school. */
  photo?: string;
  barcode?: string;
}

interface MembershipsVm {
  memberships?: MembershipItem[] | null;
}
type State = SliceState<MembershipsVm>;

export interface MembershipsReply {
  viewModel: MembershipsVm;
}

const loadMemberships = endpoint(() => get<MembershipsReply>('/v3/me/memberships', {}));

function withMemberships(state: State, change: (memberships: MembershipItem[]) => MembershipItem[]): State {
  const { viewModel } = state;
  if (!viewModel?.memberships) return state;
  return { ...state, viewModel: { ...viewModel, memberships: change(viewModel.memberships) } };
}

export const memberships = defineSlice(
  'screens.me.memberships',
  emptySlice<MembershipsVm>(),
  {
    loadScreenView: commonView(),
    loadViewModel: query(loadMemberships, { done: (state, { data }) => ({ ...state, viewModel: data.viewModel }) }),
  },
  {
    ...membershipChanged.handler((state: State, card) =>
      withMemberships(state, all => all.map(one => (one.schoolId === card.schoolId ? { ...one, ...card } : one))),
    ),
    ...schoolLeft.handler((state: State, left) =>
      withMemberships(state, all => all.filter(({ schoolId }) => schoolId !== left.schoolId)),
    ),
  },
);

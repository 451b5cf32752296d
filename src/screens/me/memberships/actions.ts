import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, type EndAction, emptySlice, loading, type SliceState } from '@/core/store/slice';

/** One of the member's schools, with what the school knows of them. */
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

type State = SliceState<{ memberships?: MembershipItem[] }>;

const loadMemberships = (onSuccess: OnSuccess<{ viewModel: State['viewModel'] }>, onFailure: OnFailure) =>
  ApiService.get('/v3/me/memberships', {}, onSuccess, onFailure);

function withMemberships(state: State, change: (memberships: MembershipItem[]) => MembershipItem[]): State {
  const { viewModel } = state;
  if (!viewModel?.memberships) return state;
  return { ...state, viewModel: { ...viewModel, memberships: change(viewModel.memberships) } };
}

/** The form of a membership has changed what stands on its card. */
const replaceCard = (state: State, { data }: EndAction<MembershipItem>) =>
  withMemberships(state, all => all.map(one => (one.schoolId === data.schoolId ? data : one)));

export const memberships = defineSlice(
  'screens.me.memberships',
  emptySlice<{ memberships?: MembershipItem[] }>(),
  {
    loadScreenView: commonView(),
    loadViewModel: loading(loadMemberships, {
      plain: true,
      done: (state, { data }) => ({ ...state, viewModel: data.viewModel }),
    }),
  },
  {
    'screens.me.editMembership.changeStudentIdSuccess': replaceCard,
    'screens.me.editMembership.changeInfoSuccess': replaceCard,
    'screens.me.editMembership.changeAffiliationSuccess': replaceCard,
    'screens.me.editMembership.leaveSchoolSuccess': (state: State, { start }: EndAction) =>
      withMemberships(state, all => all.filter(({ schoolId }) => schoolId !== start.schoolId)),
  },
);

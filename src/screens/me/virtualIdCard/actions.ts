import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import { viewAt } from '@/core/viewAt';

export interface VirtualIdCardVm {
  picture: string;
  name: string;
  studentId?: string | null;
  /** What the school calls a student id. */
  sidAlias: string | null;
  /** What the code says, just as the server sends it: the check-in desks read `id` and `buildFrom`. */
  player?: { id: string; buildFrom: string };
}

export interface VirtualIdCardView {
  virtualIdCardVm: VirtualIdCardVm;
}

const loadScreenView = viewAt<VirtualIdCardView>('/v3/me/getvirtualidcard');

export const virtualIdCard = defineSlice('screens.me.virtualIdCard', emptySlice<VirtualIdCardVm>(), {
  loadScreenView: loading(loadScreenView, {
    ignoresDemands: true,
    done: (state, { data }) => ({ ...state, viewModel: data.virtualIdCardVm }),
  }),
});

import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';

export interface VirtualIdCardVm {
  picture: string;
  name: string;
  studentId?: string | null;
  /** The school's name for a student ID. */
  sidAlias: string | null;
  /** The content of the code, exactly as the server sends it. The check-in desks read `id` and `buildFrom`. */
  player?: { id: string; buildFrom: string };
}

export interface VirtualIdCardView {
  virtualIdCardVm: VirtualIdCardVm;
}

const loadScreenView = viewEndpoint<VirtualIdCardView>('/v3/me/getvirtualidcard');

export const virtualIdCard = defineSlice('screens.me.virtualIdCard', emptySlice<VirtualIdCardVm>(), {
  loadScreenView: query(loadScreenView, {
    skipsAccountCheck: true,
    done: (state, { data }) => ({ ...state, viewModel: data.virtualIdCardVm }),
  }),
});

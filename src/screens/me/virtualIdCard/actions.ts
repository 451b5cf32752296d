import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';

export interface VirtualIdCardVm {
  picture: string;
  name: string;
  studentId?: string | null;
  /** What the school calls a student id. */
  sidAlias: string;
  /** What the code says, just as the server sends it: the check-in desks read `id` and `buildFrom`. */
  player?: { id: string; buildFrom: string };
}

const loadScreenView = (
  entityId: string,
  entityType: string,
  onSuccess: OnSuccess<{ virtualIdCardVm: VirtualIdCardVm }>,
  onFailure: OnFailure,
) => ApiService.post('/v3/me/getvirtualidcard', { entityId, entityType }, onSuccess, onFailure);

export const virtualIdCard = defineSlice('screens.me.virtualIdCard', emptySlice<VirtualIdCardVm>(), {
  loadScreenView: loading(loadScreenView, {
    plain: true,
    args: (entityId, entityType) => ({ entityId, entityType }),
    done: (state, { data }) => ({ ...state, viewModel: data.virtualIdCardVm }),
  }),
});

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation } from '@/core/store/slice';

interface MemberDashboardVm {
  network?: { id: string; fitnessEnabled?: boolean } | null;
}

export const SearchHomeService = {
  loadScreenView(entityId: string, entityType: string, onSuccess: OnSuccess<MemberDashboardVm>, onFailure: OnFailure) {
    ApiService.post('v3/views/mobile/members/dashboard', { entityId, entityType }, onSuccess, onFailure);
  },
};

export const searchHome = defineSlice(
  'screens.discover.searchhome',
  emptySlice<MemberDashboardVm>(),
  {
    loadScreenView: operation(SearchHomeService.loadScreenView, {
      args: (entityId, entityType) => ({ entityId, entityType }),
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
  },
  {},
  { prefix: 'screens.discover.home' },
);

import { defineSlice, emptySlice, operation } from '@/core/store/slice';
import { viewAt } from '@/core/viewAt';

export interface MemberDashboardVm {
  network?: { id: string; fitnessEnabled?: boolean } | null;
}

const SearchHomeService = {
  loadScreenView: viewAt<MemberDashboardVm>('v3/views/mobile/members/dashboard'),
};

export const searchHome = defineSlice(
  'screens.discover.searchhome',
  emptySlice<MemberDashboardVm>(),
  {
    loadScreenView: operation(SearchHomeService.loadScreenView, {
      reads: true,
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
  },
  {},
  { prefix: 'screens.discover.home' },
);

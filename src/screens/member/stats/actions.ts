import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import type { MemberStatsVm } from '../../shared/member/records';
import { MembersService } from '../../shared/member/service';

export const memberStats = defineSlice(
  'screens.member.stats',
  { ...emptySlice(), stats: null as MemberStatsVm | null },
  {
    loadScreenView: commonView(),
    loadGameStats: query(MembersService.getGameStats, { done: (state, { data }) => ({ ...state, stats: data }) }),
  },
);

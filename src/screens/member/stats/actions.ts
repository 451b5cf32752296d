import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import type { MemberStatsVm } from '../../shared/member/records';
import { MembersService } from '../../shared/member/service';

export const memberStats = defineSlice(
  'screens.member.stats',
  { ...emptySlice(), stats: null as MemberStatsVm | null },
  {
    loadScreenView: commonView(),
    loadGameStats: loading(MembersService.getGameStats, {
      ignoresDemands: true,
      done: (state, { data }) => ({ ...state, stats: data }),
    }),
  },
);

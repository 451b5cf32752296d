import { defineSlice, emptySlice, type SliceState } from '@/core/store/slice';
import { type MemberSearchState, memberSearch, memberSearchHandlers } from '../../shared/memberSearch/search';
import { type DeskView, deskOperations } from '../schoolDesk/operations';

const KEY = 'screens.network.searchCheckIn';

export const searchCheckIn = defineSlice(
  KEY,
  { ...emptySlice(), found: null } as SliceState<DeskView> & MemberSearchState,
  {
    ...deskOperations('/v3/views/mobile/network/loadsearchcheckinscreen'),
    searchMember: memberSearch<{ networkId: string }>(
      ({ networkId }) => `/v4/networks/${encodeURIComponent(networkId)}/searchmembersforcheckin`,
    ),
  },
  memberSearchHandlers(KEY),
);

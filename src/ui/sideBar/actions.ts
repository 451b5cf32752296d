import { endpoint, get } from '@/core/api/endpoint';
import { defineSlice, emptySlice, query } from '@/core/store/slice';

export interface SchoolRow {
  id: string;
  logo?: string;
  name: string;
  intramuralName?: string;
  fitnessEnabled?: boolean;
  fitnessName?: string;
  clubEnabled?: boolean;
  clubName?: string;
  reservationEnabled?: boolean;
  reservationName?: string;
}
export interface TeamRow {
  teamId: string;
  teamLogo?: string;
  teamName: string;
  sportName: string;
}
export interface LeftSideBarVm {
  memberBasicInfo?: { photo?: string; userName?: string };
  enableConversation?: boolean;
  enableOnlineChat?: boolean;
  /** The server spells it like this. */
  joinedNetowrks?: SchoolRow[] | null;
  joinedNetworksCount?: number;
  activeTeams?: TeamRow[] | null;
  activeTeamsCount?: number;
}

const LeftSideBarService = {
  loadViewModel: endpoint(() => get<LeftSideBarVm>('/v3/me/leftsidebar', {})),
};

export const leftSideBar = defineSlice(
  'components.leftsidebar',
  emptySlice<LeftSideBarVm>(),
  {
    loadViewModel: query(LeftSideBarService.loadViewModel, {
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
  },
  {},
  { prefix: 'screens.components.leftsidebar' },
);

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';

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
  /** So spelt by the server. */
  joinedNetowrks?: SchoolRow[];
  joinedNetworksCount?: number;
  activeTeams?: TeamRow[];
  activeTeamsCount?: number;
}

/** Which home a school shows; Unknown leaves it to the school. */
export const DisplayViewType = { Unknown: 0, Intramural: 1, Fitness: 2, Club: 3, Reservation: 4 } as const;
export type DisplayViewType = (typeof DisplayViewType)[keyof typeof DisplayViewType];

export const SWITCH_NETWORK = 'screens.components.leftsidebar.switchNetwork';
/** Makes the school home that is shown show another school, or another home of it. */
export const switchNetwork = (networkId: string, displayViewType: DisplayViewType) => ({
  type: SWITCH_NETWORK,
  networkId,
  displayViewType,
});

const LeftSideBarService = {
  loadViewModel(onSuccess: OnSuccess<LeftSideBarVm>, onFailure: OnFailure) {
    ApiService.get('/v3/me/leftsidebar', {}, onSuccess, onFailure);
  },
};

export const leftSideBar = defineSlice(
  'components.leftsidebar',
  emptySlice<LeftSideBarVm>(),
  {
    loadViewModel: loading(LeftSideBarService.loadViewModel, {
      done: (state, { data }) => ({ ...state, viewModel: data }),
    }),
  },
  {},
  { prefix: 'screens.components.leftsidebar' },
);

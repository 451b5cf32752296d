import { endpoint, post } from '@/core/api/endpoint';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import { EMPTY_FORM, isSigningUp, type PrizeSettings, type SignUpForm, signUp, withConsent } from '../signUp/signUp';

export interface MadnessMemberStanding {
  rank: number;
  memberId: string;
  memberName: string;
  networkId: string;
  networkMadnessId: string;
  isUseAvatar?: boolean;
  avatarName?: string;
  memberPhoto?: string | null;
  /**
   * The team that the member has picked as the champion. If that team can no longer win, the server puts `<strike>`
   * around it.
   */
  champion?: string | null;
  totalPoints: number;
  /** How many of all picks the member has made, from 0 to 1. */
  predictProgress: number;
  /** "round1Points", "round2Points" and so on. */
  [round: `round${number}Points`]: number;
}

export interface RoundPoint {
  roundPoint: string;
}

export interface MadnessBracketDetail extends PrizeSettings {
  madnessBracketsName: string;
  /** 1: a women's contest. */
  bannerType?: number;
  networkName: string;
  memberId: string;
  networkMadnessBracketId: string;
  isSignedUp: boolean;
  isGameStarted: boolean;
  bracketName?: string;
  predictProgress?: number | string;
  roundCount: number;
  showDescription?: boolean;
  description?: string;
  currentMemberDetailVo?: MadnessMemberStanding | null;
  currentMemberOverallDetailVo?: MadnessMemberStanding | null;
  curMemberName?: string;
  /** The first list is for the school, the second for all schools, although their names say something else. */
  defaultMadnessBracketDetailRoundPointOutVoList?: RoundPoint[] | null;
  networkMadnessBracketDetailRoundPointOutVoList?: RoundPoint[] | null;
  networkMadnessBracketDetailMemberOutList?: MadnessMemberStanding[] | null;
  networkMadnessBracketDetailOverAllMemberOutList?: MadnessMemberStanding[] | null;
  signedMemberCount: number;
  overallSignedMemberCount: number;
}

export interface MadnessDetailView {
  networkMadnessBracketDetail: MadnessBracketDetail;
}

export interface MadnessDetailRequest extends Record<string, unknown> {
  networkId: string;
  madnessBracketId: string;
  playoffId: string;
  entityType: string;
  entityId: string;
}

type Tab = 'info' | 'rank';
/** The school's own standings, or those over all schools. */
type SubTab = 'network' | 'all';
interface ScreenState {
  selectedTab: Tab;
  selectSubTab: SubTab;
}

export interface MadnessDetailState extends SliceState {
  vm: MadnessBracketDetail | null;
  screenState: ScreenState;
  signUpModalObj: SignUpForm;
}

const KEY = 'screens.madness.detail';
const CHANGE_SCREEN_STATE = `${KEY}.changeScreenState`;
const CHANGE_MODAL_STATE = `${KEY}.changeModalState`;

const initialState: MadnessDetailState = {
  ...emptySlice(),
  vm: null,
  screenState: { selectedTab: 'info', selectSubTab: 'network' },
  signUpModalObj: EMPTY_FORM,
};

const loadScreenView = endpoint((vo: MadnessDetailRequest) =>
  post<MadnessDetailView>('/v3/views/mobile/network/madnessdetail', vo),
);

export const madnessDetail = defineSlice(
  KEY,
  initialState,
  {
    loadScreenView: query(loadScreenView, {
      done: (state, { data: { networkMadnessBracketDetail: vm } }) => ({
        ...state,
        vm,
        signUpModalObj: withConsent(vm?.isSignedUp && !isSigningUp(state, KEY) ? EMPTY_FORM : state.signUpModalObj, vm),
      }),
    }),
    signUp: operation(signUp<MadnessBracketDetail>, {
      done: (state, { data: vm }) => ({ ...state, vm, signUpModalObj: withConsent(EMPTY_FORM, vm) }),
    }),
  },
  {
    [CHANGE_SCREEN_STATE]: (state, { data }) => ({ ...state, screenState: { ...state.screenState, ...data } }),
    [CHANGE_MODAL_STATE]: (state, { data }) => ({ ...state, signUpModalObj: { ...state.signUpModalObj, ...data } }),
  },
);

export const changeScreenState = (data: Partial<ScreenState>) => ({ type: CHANGE_SCREEN_STATE, data });
export const changeModalState = (data: Partial<SignUpForm>) => ({ type: CHANGE_MODAL_STATE, data });

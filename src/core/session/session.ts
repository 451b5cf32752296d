import { PRIMARY_COLOR, SECONDARY_COLOR } from '../AppValues';
import type { MemberExtraInfo, UserColors } from '../splash/splash';
import { darkenForWhiteText } from '../utils/colors';
import {
  GET_USER_COLOR_SUCCESS,
  LOAD_COUNTS_SUCCESS,
  LOAD_EXTRA_INFO_DONE,
  LoginActionTypes,
  MEMBER_SIGN_INS,
  SessionActionTypes,
} from './actionTypes';

/** The server's token record, with all its fields. */
export interface AuthorizationRecord {
  accessToken?: string;
  refreshToken?: string;
  [field: string]: unknown;
}

export interface PromotionalBanner {
  url?: string;
  image?: string;
  title?: string;
  openInBrowser?: boolean;
}

/** Which ads may be shown. Each reply that starts a session or opens a screen has these fields. */
export interface AdFields {
  showAds: boolean;
  isAdminInAnyNetwork: boolean;
  adFreeSemesterFee?: number;
  hideRemoveAdsLinkInAppOnly: boolean;
  promotionalBanner?: PromotionalBanner | null;
}

/** The reply to a sign-in, and to `retrieveSession`. */
export interface SignInReply extends AdFields {
  userId: string;
  authorization: AuthorizationRecord;
  isOfficialCanEditInAnyNetwork: boolean;
  isAdFree: boolean;
  hideAdFreeFee: boolean;
  isPrimaryNetworkWidgetEnabled: boolean;
  isPrimaryNetworkMadnessEnabled: boolean;
  primaryNetworkId: string;
}

export interface GuestReply extends AdFields {
  userId: string;
  authorization: AuthorizationRecord;
  networkId: string;
  publicViewable: number;
}

/** The current user: a member, a guest of one school, the super administrator, or nobody. */
export interface SessionRecord {
  /** A member's ID, "guest" for a guest, or undefined if nobody is signed in. */
  userId?: string;
  authorization?: AuthorizationRecord;
  showAds: boolean;
  isAdminInAnyNetwork: boolean;
  isOfficialCanEditInAnyNetwork: boolean;
  lastLoggedOn?: Date | string;
  newMessageCount: number;
  newRequestCount: number;
  primaryColor: string;
  secondaryColor: string;
  superAdmin: boolean;
  /** The super administrator is acting as this member. `superAdminBackupData` lets them switch back. */
  isLoginFromSuperAdmin: boolean;
  superAdminBackupData?: { userId?: string; authorization?: AuthorizationRecord };
  appVideoUrl?: string;
  guestNetworkPublicViewable: number;
  guestNetworkId: string;
  promotionalBanner?: PromotionalBanner | null;
  isAdFree: boolean;
  adFreeSemesterFee?: number;
  hideAdFreeFee: boolean;
  isPrimaryNetworkWidgetEnabled: boolean;
  hideRemoveAdsLink: boolean;
  /** True after each sign-in, until the Home tab has welcomed the member. */
  isFirstLogin: boolean;
  isPrimaryNetworkMadnessEnabled: boolean;
  primaryNetworkId: string;
  currentContentUrl?: string;

  /**
   * The fields from here on belong to the device and to this run of the app. They are not stored, and a sign-out
   * resets only `hasExpired`.
   */
  isConnected?: boolean;
  isDarkModeEnabled?: boolean;
  /** Counts the sessions of this run. A reply is dropped if another session has begun since its request. */
  number: number;
  /** The member's sign-in has expired, and the next session hasn't begun yet. */
  hasExpired?: boolean;
}

const DEFAULTS: Omit<SessionRecord, 'isConnected' | 'isDarkModeEnabled' | 'number' | 'hasExpired'> = {
  userId: undefined,
  authorization: undefined,
  showAds: true,
  isAdminInAnyNetwork: false,
  isOfficialCanEditInAnyNetwork: false,
  lastLoggedOn: undefined,
  newMessageCount: 0,
  newRequestCount: 0,
  primaryColor: PRIMARY_COLOR,
  secondaryColor: SECONDARY_COLOR,
  superAdmin: false,
  isLoginFromSuperAdmin: false,
  superAdminBackupData: undefined,
  appVideoUrl: undefined,
  guestNetworkPublicViewable: 0,
  guestNetworkId: '',
  promotionalBanner: undefined,
  isAdFree: false,
  adFreeSemesterFee: undefined,
  hideAdFreeFee: false,
  isPrimaryNetworkWidgetEnabled: false,
  hideRemoveAdsLink: false,
  isFirstLogin: false,
  isPrimaryNetworkMadnessEnabled: false,
  primaryNetworkId: '',
  currentContentUrl: undefined,
};

const NOT_A_GUEST = { guestNetworkPublicViewable: 0, guestNetworkId: '' };

/** The fields that a sign-in changes. Only these are stored then. */
export function signInFields(before: SessionRecord, reply: SignInReply) {
  const { userId, authorization, superAdmin } = before;
  return {
    userId: reply.userId,
    showAds: reply.showAds,
    isAdminInAnyNetwork: reply.isAdminInAnyNetwork,
    isOfficialCanEditInAnyNetwork: reply.isOfficialCanEditInAnyNetwork,
    authorization: reply.authorization,
    superAdmin: false,
    isLoginFromSuperAdmin: superAdmin,
    superAdminBackupData: superAdmin ? { userId, authorization } : undefined,
    lastLoggedOn: new Date(),
    ...NOT_A_GUEST,
    promotionalBanner: reply.promotionalBanner,
    isAdFree: reply.isAdFree,
    adFreeSemesterFee: reply.adFreeSemesterFee,
    hideAdFreeFee: reply.hideAdFreeFee,
    isPrimaryNetworkWidgetEnabled: reply.isPrimaryNetworkWidgetEnabled,
    hideRemoveAdsLink: reply.hideRemoveAdsLinkInAppOnly,
    isFirstLogin: true,
    isPrimaryNetworkMadnessEnabled: reply.isPrimaryNetworkMadnessEnabled,
    primaryNetworkId: reply.primaryNetworkId,
  };
}

export const adminFields = ({ userId, authorization }: Pick<SessionRecord, 'userId' | 'authorization'>) => ({
  userId,
  authorization,
  superAdmin: true,
  ...NOT_A_GUEST,
});

/** Titles, tabs and buttons have white text on the primary color, so it must be dark enough. */
const colors = (reply?: UserColors) => ({
  primaryColor: darkenForWhiteText(reply?.mainNavig || PRIMARY_COLOR),
  secondaryColor: reply?.subNavig || SECONDARY_COLOR,
});

const counts = (reply: MemberExtraInfo['memberNewMessageRequestObject']) => ({
  newMessageCount: reply?.messageCount ?? 0,
  newRequestCount: reply?.requestCount ?? 0,
});

const guestFields = (reply: GuestReply) => ({
  userId: reply.userId,
  showAds: reply.showAds,
  authorization: reply.authorization,
  isAdminInAnyNetwork: false,
  isOfficialCanEditInAnyNetwork: false,
  superAdmin: false,
  isLoginFromSuperAdmin: false,
  superAdminBackupData: undefined,
  lastLoggedOn: new Date(),
  guestNetworkPublicViewable: reply.publicViewable,
  guestNetworkId: reply.networkId,
  isPrimaryNetworkWidgetEnabled: true,
  hideRemoveAdsLink: reply.hideRemoveAdsLinkInAppOnly,
});

const refreshedFields = (reply: SignInReply) => ({
  userId: reply.userId,
  showAds: reply.showAds,
  isAdminInAnyNetwork: reply.isAdminInAnyNetwork,
  isOfficialCanEditInAnyNetwork: reply.isOfficialCanEditInAnyNetwork,
  authorization: reply.authorization,
  adFreeSemesterFee: reply.adFreeSemesterFee,
  ...NOT_A_GUEST,
});

const extraFields = (reply: MemberExtraInfo) => ({
  ...colors(reply.colorObject),
  ...counts(reply.memberNewMessageRequestObject),
  isPrimaryNetworkWidgetEnabled: reply.isPrimaryNetworkWidgetEnabled,
  isPrimaryNetworkMadnessEnabled: reply.isPrimaryNetworkMadnessEnabled,
  primaryNetworkId: reply.primaryNetworkId,
});

export function session(state: SessionRecord = { ...DEFAULTS, number: 1 }, action: any): SessionRecord {
  const { type, data } = action;
  const change = (fields: Partial<SessionRecord>): SessionRecord => ({ ...state, ...fields });
  /** Begins a new session, because the user has changed. */
  const begin = (fields: Partial<SessionRecord>) => change({ ...fields, number: state.number + 1, hasExpired: false });

  if (MEMBER_SIGN_INS.includes(type)) return begin(signInFields(state, data));
  switch (type) {
    case LoginActionTypes.ADMIN_LOGIN_SUCCESS:
    case SessionActionTypes.SWITCH_BACK_TO_SUPER_ADMIN:
      return begin(adminFields(data));
    case SessionActionTypes.LOGOUT_SUCCESS:
    case SessionActionTypes.LOGOUT_SUPER_ADMIN:
    case SessionActionTypes.GET_STORED_TOKEN_FAILURE:
      return begin(DEFAULTS);
    case SessionActionTypes.GET_STORED_TOKEN_SUCCESS:
      return data?.userId !== undefined ? begin(storedFields(data)) : state;
    case SessionActionTypes.VIEW_AS_GUEST:
      return begin(guestFields(data));
    case SessionActionTypes.RECEIVE_REFRESHED_TOKEN:
      return change({
        authorization: { ...data, refreshToken: data.refreshToken || state.authorization?.refreshToken },
      });
    case SessionActionTypes.REFRESH_SESSION_SUCCESS:
      return change(refreshedFields(data));
    case SessionActionTypes.CONNECTION_CHANGED:
      return change({ isConnected: action.isConnected });
    case SessionActionTypes.VALUES_CHANGED:
      return change(action.values);
    case SessionActionTypes.UPDATE_FIRST_LOGIN_VALUE:
      return change({ isFirstLogin: false });
    case GET_USER_COLOR_SUCCESS:
      return change(colors(data));
    case LOAD_COUNTS_SUCCESS:
      return change(counts(data.memberNewMessageRequestObject));
    case LOAD_EXTRA_INFO_DONE:
      return change(extraFields(data));
    default:
      return state;
  }
}

/** The fields of a session that are stored. Those of the device and of this run are not. */
export function storedFields(record: Partial<SessionRecord>): Partial<SessionRecord> {
  const { isConnected: _c, isDarkModeEnabled: _d, number: _n, hasExpired: _e, ...fields } = record;
  return fields;
}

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

/** The server's token record, kept whole. */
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

/** What the ads may do, as every reply tells it that opens a session or a screen. */
export interface AdFields {
  showAds: boolean;
  isAdminInAnyNetwork: boolean;
  adFreeSemesterFee?: number;
  hideRemoveAdsLinkInAppOnly: boolean;
  promotionalBanner?: PromotionalBanner | null;
}

/** What the server answers to a sign-in, and to whoever asks again who is signed in. */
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

/** Who is using the app: a member, a guest browsing one school, the super administrator, or nobody. */
export interface SessionRecord {
  /** A member's id, "guest" for a guest, none when signed out. */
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
  /** The super administrator is acting as this member, and can switch back with the data kept here. */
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
  isFirstLogin: boolean;
  isPrimaryNetworkMadnessEnabled: boolean;
  primaryNetworkId: string;
  currentContentUrl?: string;

  /** Facts of this device and this run, which neither signing out nor a stored record changes. */
  isConnected?: boolean;
  isDarkModeEnabled?: boolean;
  /** Counts the sessions of this run: a reply that was asked for under another number is dropped. */
  number: number;
}

const DEFAULTS: Omit<SessionRecord, 'isConnected' | 'isDarkModeEnabled' | 'number'> = {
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

/** What a sign-in makes of the session; these fields alone are stored then. */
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

/** Titles, tabs and buttons are white on the first colour. */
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

const renewedFields = (reply: SignInReply) => ({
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
  /** Somebody else is using the app from here on. */
  const begin = (fields: Partial<SessionRecord>) => change({ ...fields, number: state.number + 1 });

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
      return change(renewedFields(data));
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

/** The fields of a session that are stored and restored: not the live facts of this run. */
export function storedFields(record: Partial<SessionRecord>): Partial<SessionRecord> {
  const { isConnected: _c, isDarkModeEnabled: _d, number: _n, ...fields } = record;
  return fields;
}

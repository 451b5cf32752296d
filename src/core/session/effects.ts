import { preferences } from '@/platform/preferences';
import { NotificationHelper } from '../push/NotificationHelper';
import { splash } from '../splash/splash';
import { type AppStore, afterAction } from '../store/StoreManager';
import { UserStyle } from '../UserStyle';
import {
  GET_USER_COLOR_SUCCESS,
  LOAD_EXTRA_INFO_DONE,
  LoginActionTypes,
  MEMBER_SIGN_INS,
  SessionActionTypes as types,
} from './actionTypes';
import { CommonService } from './CommonService';
import { isLoggedIn } from './isLoggedIn';
import { adminFields, type SessionRecord, signInFields, storedFields } from './session';
import { chatDrafts, sessionStorage } from './sessionStorage';

/** Mirrors the ad permission where the app's native side reads it. */
export function storeAdPreference(showAds: boolean | undefined, isAdmin: boolean | undefined): void {
  preferences.set('QVR_SETTING', 'QVR_SHOW_ADS', showAds && !isAdmin ? '1' : '0');
}

/** Storage failures change nothing for who is using the app now. */
const ignore = () => {};

/** A guest is never stored, and nobody is neither. */
const save = (record: Partial<SessionRecord>) => {
  if (isLoggedIn(record.userId)) sessionStorage().save(storedFields(record)).catch(ignore);
};

const SAVED_WHOLE: string[] = [
  types.RECEIVE_REFRESHED_TOKEN,
  types.REFRESH_SESSION_SUCCESS,
  types.SWITCH_BACK_TO_SUPER_ADMIN,
  types.UPDATE_FIRST_LOGIN_VALUE,
  GET_USER_COLOR_SUCCESS,
];

function subscribeToPush(store: AppStore): void {
  const { number, userId, isLoginFromSuperAdmin } = store.getState().session;
  if (userId) NotificationHelper.keepMessagesOf(userId);
  // An administrator who acts as a member gets none of the member's messages.
  if (isLoginFromSuperAdmin) return;
  setTimeout(() => {
    if (number === store.getState().session.number) {
      NotificationHelper.subscribe(CommonService.registerAppSubscription);
    }
  }, 100);
}

/** What follows from a change of the session: the stored record, the ad preference, the colours, push messages and
 * what else the app follows of the member. */
export function startSessionEffects(): void {
  NotificationHelper.initialize();
  afterAction(({ type, data, hasExpired }, store, before) => {
    const { session } = store.getState();
    if (MEMBER_SIGN_INS.includes(type)) {
      save(signInFields(before.session, data));
      storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
      subscribeToPush(store);
      if (type !== LoginActionTypes.ACTIVATE_THEN_LOGIN_SUCCESS) store.dispatch(splash.actions.loadExtraInfoAsync());
    } else if (type === LoginActionTypes.ADMIN_LOGIN_SUCCESS) {
      save(adminFields(data));
    } else if (type === types.GET_STORED_TOKEN_SUCCESS) {
      if (session.number !== before.session.number) subscribeToPush(store);
    } else if (type === types.LOGOUT_SUCCESS || type === types.LOGOUT_SUPER_ADMIN) {
      sessionStorage().delete().catch(ignore);
      // Whose sign-in has only run out finds them again.
      if (!hasExpired) chatDrafts.delete().catch(ignore);
      NotificationHelper.unsubscribe();
    } else if (SAVED_WHOLE.includes(type)) {
      save(session);
    } else if (type === LOAD_EXTRA_INFO_DONE) {
      const { primaryColor, secondaryColor } = session;
      save({ ...before.session, primaryColor, secondaryColor });
    }

    if (type === types.REFRESH_SESSION_SUCCESS) storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
    if (type === types.VIEW_AS_GUEST) storeAdPreference(data.showAds, false);
    // Signing out leaves the pages in the school's colours.
    if (!session.userId) return;
    UserStyle.primary = session.primaryColor;
    UserStyle.secondary = session.secondaryColor;
  });
}

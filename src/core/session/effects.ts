import { browserTabs } from '@/platform/browserTabs';
import { preferences } from '@/platform/preferences';
import { AppConfig } from '../AppConfig';
import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { Routes } from '../navigation/Routes';
import { NotificationHelper } from '../push/NotificationHelper';
import { splash } from '../splash/splash';
import { type AppStore, afterAction, StoreManager } from '../store/StoreManager';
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
import { begunPayment, chatDrafts, sessionStorage } from './sessionStorage';

/** Mirrors the ad permission where the app's native side reads it. */
export function storeAdPreference(showAds: boolean | undefined, isAdmin: boolean | undefined): void {
  preferences.set('QVR_SETTING', 'QVR_SHOW_ADS', showAds && !isAdmin ? '1' : '0');
}

/** Storage failures change nothing for who is using the app now. */
const ignore = () => {};

/** Whose session the device keeps, as far as this window knows; it may have had no room for it. */
let storedUserId: string | undefined;

/** A sign-in replaces whoever is stored; where there is no room for it, nobody is. */
async function storeSignIn(record: Partial<SessionRecord>): Promise<void> {
  try {
    await sessionStorage().save(record);
    storedUserId = record.userId;
  } catch {
    sessionStorage().delete().catch(ignore);
  }
}

/**
 * Changes the stored session while it is still that of the member who was signed in `before`: another window may have
 * signed them out, or somebody else in. A guest is never stored.
 */
function updateStored(
  { userId }: SessionRecord,
  next: (stored: Partial<SessionRecord>) => unknown,
  { orNobodys = false } = {},
): void {
  const isTheirs = (stored: Partial<SessionRecord>) =>
    isLoggedIn(userId) && (stored.userId === userId || (orNobodys && !stored.userId));
  sessionStorage()
    .update(stored => (isTheirs(stored) ? next(stored) : stored))
    .catch(ignore);
}

/** Another window may have renewed the stored tokens: they stay, unless this window has just got new ones. */
function storeSession(before: SessionRecord, session: SessionRecord): void {
  const isRenewed = session.authorization !== before.authorization;
  updateStored(before, ({ authorization }) => {
    // The administrator who has acted as a member is stored as one again.
    if (storedUserId === before.userId) storedUserId = session.userId;
    return { ...storedFields(session), ...(!isRenewed && { authorization }) };
  });
}

/** A page that is left or loaded again ends its calls, as if they had failed: after this time it is still there. */
const STAY = 5000;
let restoring: ReturnType<typeof setTimeout> | undefined;

/** Where a sign-out was refused the member is stored again, unless another window has signed somebody in. */
async function restore({ number }: SessionRecord): Promise<void> {
  const { session } = StoreManager.getStore().getState();
  if (number !== session.number) return;
  await sessionStorage().update(stored => (stored.userId ? stored : storedFields(session)));
  storedUserId = session.userId;
  await syncWithStored();
}

/** All windows of a browser show whose session is stored: this one starts afresh when that is somebody else's, or nobody's. */
async function syncWithStored(): Promise<void> {
  const store = StoreManager.getStore();
  const isKept = () => isLoggedIn(storedUserId) && storedUserId === store.getState().session.userId;
  if (!isKept()) return;
  const { userId } = await sessionStorage().load();
  if (userId === storedUserId || !isKept()) return;
  store.dispatch({ type: types.LOGOUT_SUCCESS, hasExpired: true });
  NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.splash);
}

const SAVED_WHOLE: string[] = [
  types.RECEIVE_REFRESHED_TOKEN,
  types.REFRESH_SESSION_SUCCESS,
  types.SWITCH_BACK_TO_SUPER_ADMIN,
  types.UPDATE_FIRST_LOGIN_VALUE,
  GET_USER_COLOR_SUCCESS,
];

function subscribeToPush(store: AppStore): void {
  const { number, userId, isLoginFromSuperAdmin } = store.getState().session;
  if (userId) NotificationHelper.deleteMessagesOfOthers(userId);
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
  browserTabs.onStorageChange(AppConfig.SESSION_STORAGE_KEY, () => void syncWithStored().catch(ignore));
  afterAction(({ type, data, hasExpired }, store, before) => {
    const { session } = store.getState();
    if (MEMBER_SIGN_INS.includes(type)) {
      storeSignIn(signInFields(before.session, data));
      storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
      subscribeToPush(store);
      if (type !== LoginActionTypes.ACTIVATE_THEN_LOGIN_SUCCESS) store.dispatch(splash.actions.loadExtraInfoAsync());
    } else if (type === LoginActionTypes.ADMIN_LOGIN_SUCCESS) {
      storeSignIn(adminFields(data));
    } else if (type === types.GET_STORED_TOKEN_SUCCESS) {
      if (session.number !== before.session.number) {
        storedUserId = session.userId;
        subscribeToPush(store);
      }
    } else if (type === types.LOGOUT_ASYNC) {
      // Whoever closes the window before the server has answered is signed out all the same.
      clearTimeout(restoring);
      storedUserId = undefined;
      updateStored(before.session, ({ authorization }) => {
        // Another window may have renewed it, and the last calls need it.
        const isSame = session.number === store.getState().session.number;
        if (authorization && isSame) store.dispatch({ type: types.RECEIVE_REFRESHED_TOKEN, data: authorization });
      });
    } else if (type === types.LOGOUT_FAILURE) {
      restoring = setTimeout(() => restore(session).catch(ignore), STAY);
    } else if (type === types.LOGOUT_SUCCESS || type === types.LOGOUT_SUPER_ADMIN) {
      const forget = () => {
        // A member whose sign-in has only expired finds them again.
        if (hasExpired) return;
        chatDrafts.delete().catch(ignore);
        begunPayment.delete().catch(ignore);
      };
      updateStored(before.session, forget, { orNobodys: true });
      NotificationHelper.unsubscribe();
    } else if (SAVED_WHOLE.includes(type)) {
      storeSession(before.session, session);
    } else if (type === LOAD_EXTRA_INFO_DONE) {
      const { primaryColor, secondaryColor } = session;
      storeSession(before.session, { ...before.session, primaryColor, secondaryColor });
    }

    if (type === types.REFRESH_SESSION_SUCCESS) storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
    if (type === types.VIEW_AS_GUEST) storeAdPreference(data.showAds, false);
    // Signing out leaves the pages in the school's colours.
    if (!session.userId) return;
    UserStyle.primary = session.primaryColor;
    UserStyle.secondary = session.secondaryColor;
  });
}

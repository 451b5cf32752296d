import { browserWindows } from '@/platform/browserWindows';
import { preferences } from '@/platform/preferences';
import { AppConfig } from '../AppConfig';
import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { Routes } from '../navigation/Routes';
import { NotificationHelper } from '../push/NotificationHelper';
import { splash } from '../splash/splash';
import { afterAction, StoreManager } from '../store/StoreManager';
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
import { begunPayment, chatDrafts, storedSession } from './storedSession';

/** Stores whether ads may be shown, because native code reads this. */
export function storeAdPreference(showAds: boolean | undefined, isAdmin: boolean | undefined): void {
  preferences.set('QVR_SETTING', 'QVR_SHOW_ADS', showAds && !isAdmin ? '1' : '0');
}

const currentSession = () => StoreManager.getStore().getState().session;

/** If the device can't store the session, the user stays signed in all the same. */
const ignore = () => {};

/** The user whose session this window has last seen stored on the device. */
let storedUserId: string | undefined;

/** Stores the session of a user who has just signed in. If that fails, nobody's session is stored. */
async function storeSignIn(record: Partial<SessionRecord>): Promise<void> {
  try {
    await storedSession().save(record);
    storedUserId = record.userId;
  } catch {
    storedSession().delete().catch(ignore);
  }
}

/**
 * Replaces the stored session by what `next` returns. If `next` returns undefined, the stored session is deleted. Does
 * neither if another member's session is stored by now, because another window may have signed that member in. `orNone`
 * also calls `next` if no session is stored. Guests are never stored.
 */
function updateStored(
  { userId }: SessionRecord,
  next: (stored: Partial<SessionRecord>) => unknown,
  { orNone = false } = {},
): void {
  const isTheirs = (stored: Partial<SessionRecord>) =>
    isLoggedIn(userId) && (stored.userId === userId || (orNone && !stored.userId));
  storedSession()
    .update(stored => (isTheirs(stored) ? next(stored) : stored))
    .catch(ignore);
}

/**
 * Stores the changed session. If this change has brought no new tokens, the stored ones stay, because another window
 * may have renewed them.
 */
function storeSession(before: SessionRecord, session: SessionRecord): void {
  const isRenewed = session.authorization !== before.authorization;
  updateStored(before, ({ authorization }) => {
    // An administrator who has acted as a member is stored as the administrator again.
    if (storedUserId === before.userId) storedUserId = session.userId;
    return { ...storedFields(session), ...(!isRenewed && { authorization }) };
  });
}

/**
 * When a browser closes or reloads a page, its calls fail, and a sign-out looks as if the server had refused it. If the
 * page is still there after this time, in milliseconds, the server has really refused.
 */
const RESTORE_DELAY = 5000;
let restoring: ReturnType<typeof setTimeout> | undefined;

/** Stores the session again after a refused sign-out, unless another window has signed somebody in. */
async function restore({ number }: SessionRecord): Promise<void> {
  const session = currentSession();
  if (number !== session.number) return;
  await storedSession().update(stored => (stored.userId ? stored : storedFields(session)));
  storedUserId = session.userId;
  await syncWithStored();
}

/**
 * All windows in which a member is signed in show the stored session. If another window replaces or deletes it, this
 * one restarts.
 */
async function syncWithStored(): Promise<void> {
  const isOwnSessionStored = () => isLoggedIn(storedUserId) && storedUserId === currentSession().userId;
  if (!isOwnSessionStored()) return;
  const { userId } = await storedSession().load();
  if (userId === storedUserId || !isOwnSessionStored()) return;
  StoreManager.getStore().dispatch({ type: types.LOGOUT_SUCCESS, hasExpired: true });
  NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.splash);
}

function subscribeToPush({ number, userId, isLoginFromSuperAdmin }: SessionRecord): void {
  if (userId) NotificationHelper.deleteMessagesOfOthers(userId);
  // An administrator who acts as a member gets none of the member's messages.
  if (isLoginFromSuperAdmin) return;
  setTimeout(() => {
    if (number === currentSession().number) NotificationHelper.subscribe(CommonService.registerAppSubscription);
  }, 100);
}

/** An action, with the session before and after it. */
interface Change {
  data: any;
  hasExpired?: boolean;
  before: SessionRecord;
  session: SessionRecord;
}
type Effect = (change: Change) => void;

const startMemberSession: Effect = ({ data, before, session }) => {
  storeSignIn(signInFields(before, data));
  storeAdPreference(data.showAds, data.isAdminInAnyNetwork);
  subscribeToPush(session);
};

const signIn: Effect = change => {
  startMemberSession(change);
  StoreManager.getStore().dispatch(splash.actions.loadExtraInfoAsync());
};

const startStoredSession: Effect = ({ before, session }) => {
  // Nobody's session was stored. If the app was closed during a sign-out, the notifications are still on.
  if (session.number === before.number) return NotificationHelper.unsubscribe();
  storedUserId = session.userId;
  subscribeToPush(session);
};

/** Deletes the stored session at once, because the user may close the window before the server replies. */
const startSignOut: Effect = ({ before, session }) => {
  clearTimeout(restoring);
  storedUserId = undefined;
  updateStored(before, ({ authorization }) => {
    // The last calls need the newest tokens, and another window may have renewed them.
    if (authorization && session.number === currentSession().number) {
      StoreManager.getStore().dispatch({ type: types.RECEIVE_REFRESHED_TOKEN, data: authorization });
    }
    return undefined; // deletes the session
  });
};

const restoreLater: Effect = ({ session }) => {
  restoring = setTimeout(() => restore(session).catch(ignore), RESTORE_DELAY);
};

const signOut: Effect = ({ before, hasExpired }) => {
  const deleteAll = () => {
    // If the session has only expired, the member finds both again after the next sign-in.
    if (!hasExpired) {
      chatDrafts.delete().catch(ignore);
      begunPayment.delete().catch(ignore);
    }
    return undefined; // deletes the session
  };
  updateStored(before, deleteAll, { orNone: true });
  NotificationHelper.unsubscribe();
};

const storeChanges: Effect = ({ before, session }) => storeSession(before, session);

/** The effects of session actions. */
const EFFECTS: Record<string, Effect> = {
  ...Object.fromEntries(MEMBER_SIGN_INS.map(type => [type, signIn])),
  [LoginActionTypes.ACTIVATE_THEN_LOGIN_SUCCESS]: startMemberSession,
  [LoginActionTypes.ADMIN_LOGIN_SUCCESS]: ({ data }) => storeSignIn(adminFields(data)),
  [types.GET_STORED_TOKEN_SUCCESS]: startStoredSession,
  [types.VIEW_AS_GUEST]: ({ data }) => storeAdPreference(data.showAds, false),

  [types.RECEIVE_REFRESHED_TOKEN]: storeChanges,
  [types.SWITCH_BACK_TO_SUPER_ADMIN]: storeChanges,
  [types.UPDATE_FIRST_LOGIN_VALUE]: storeChanges,
  [GET_USER_COLOR_SUCCESS]: storeChanges,
  [types.REFRESH_SESSION_SUCCESS]: change => {
    storeChanges(change);
    storeAdPreference(change.data.showAds, change.data.isAdminInAnyNetwork);
  },
  [LOAD_EXTRA_INFO_DONE]: ({ before, session: { primaryColor, secondaryColor } }) =>
    storeSession(before, { ...before, primaryColor, secondaryColor }),

  [types.LOGOUT_ASYNC]: startSignOut,
  [types.LOGOUT_FAILURE]: restoreLater,
  [types.LOGOUT_SUCCESS]: signOut,
  [types.LOGOUT_SUPER_ADMIN]: signOut,
};

/** Keeps the stored session, the push messages, the ad preference and the colors in line with the session. */
export function startSessionEffects(): void {
  NotificationHelper.initialize();
  browserWindows.onStorageChange(AppConfig.SESSION_STORAGE_KEY, () => void syncWithStored().catch(ignore));
  afterAction(({ type, data, hasExpired }, { getState }, { session: before }) => {
    const { session } = getState();
    EFFECTS[type]?.({ data, hasExpired, before, session });
    // After a sign-out, the colors of the last school stay.
    if (!session.userId) return;
    UserStyle.primary = session.primaryColor;
    UserStyle.secondary = session.secondaryColor;
  });
}

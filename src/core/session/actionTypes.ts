const named = <Name extends string>(prefix: string, verbs: Record<Name, string>) =>
  Object.fromEntries(Object.entries(verbs).map(([name, verb]) => [name, prefix + verb])) as Record<Name, string>;

export const SessionActionTypes = named('session.', {
  LOGOUT_SUPER_ADMIN: 'logoutSuperAdmin',
  LOGOUT_ASYNC: 'logoutAsync',
  LOGOUT_SUCCESS: 'logoutSuccess',
  LOGOUT_FAILURE: 'logoutFailure',
  GET_STORED_TOKEN_ASYNC: 'getStoredTokenAsync',
  GET_STORED_TOKEN_SUCCESS: 'getStoredTokenSuccess',
  GET_STORED_TOKEN_FAILURE: 'getStoredTokenFailure',
  RECEIVE_REFRESHED_TOKEN: 'receiveRefreshedToken',
  REFRESH_SESSION_ASYNC: 'refreshSessionAsync',
  REFRESH_SESSION_SUCCESS: 'refreshSessionSuccess',
  REFRESH_SESSION_FAILURE: 'refreshSessionFailure',
  SWITCH_BACK_TO_SUPER_ADMIN: 'switchBackToSuperAdmin',
  VIEW_AS_GUEST: 'viewAsGuest',
  UPDATE_FIRST_LOGIN_VALUE: 'updateFirstLoginValue',
  APP_BECOME_ACTIVE: 'appBecomeActive',
  CONNECTION_CHANGED: 'connectionChanged',
  VALUES_CHANGED: 'valuesChanged',
});

/** The action types of the sign-in screen that change the session. */
export const LoginActionTypes = named('screens.login.', {
  LOGIN_SUCCESS: 'loginSuccess',
  ADMIN_LOGIN_SUCCESS: 'adminLoginSuccess',
  FB_LOGIN_SUCCESS: 'fbLoginSuccess',
  SSO_LOGIN_SUCCESS: 'ssoLoginSuccess',
  APPLE_LOGIN_SUCCESS: 'appleLoginSuccess',
  ACTIVATE_THEN_LOGIN_SUCCESS: 'activateThenLoginSuccess',
});

/** The action types that sign a member in. Their `data` is the reply to the sign-in. */
export const MEMBER_SIGN_INS: string[] = [
  LoginActionTypes.LOGIN_SUCCESS,
  LoginActionTypes.FB_LOGIN_SUCCESS,
  LoginActionTypes.APPLE_LOGIN_SUCCESS,
  LoginActionTypes.SSO_LOGIN_SUCCESS,
  LoginActionTypes.ACTIVATE_THEN_LOGIN_SUCCESS,
];

/** The replies with more data about the member, which change the session. */
export const GET_USER_COLOR_SUCCESS = 'screens.splash.getUserColorSuccess';
export const LOAD_EXTRA_INFO_DONE = 'screens.splash.loadExtraInfoDone';
export const LOAD_COUNTS_SUCCESS = 'session.loadCountsSuccess';

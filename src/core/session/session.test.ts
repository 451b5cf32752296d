/*
 * Dispatches actions to the app's store and checks the session, its stored copy, the push calls
 * and the colors, so the reducer and the effects are tested together. The effects are started once
 * and the tests share one store, so a sign-out before each test resets the user. Fields of the
 * device, such as `isConnected`, and the growing session number carry over from test to test.
 */
import { pushService } from '@/platform/pushService';
import { updateAppConfig } from '../AppConfig';
import { PRIMARY_COLOR, SECONDARY_COLOR } from '../AppValues';
import { ApiService } from '../api/ApiService';
import { NotificationHelper } from '../push/NotificationHelper';
import { StoreManager } from '../store/StoreManager';
import { UserStyle } from '../UserStyle';
import { SessionActions } from './actions';
import {
  GET_USER_COLOR_SUCCESS,
  LOAD_EXTRA_INFO_DONE,
  LoginActionTypes,
  SessionActionTypes as types,
} from './actionTypes';
import { startSessionEffects } from './effects';
import { storedSession } from './storedSession';

startSessionEffects();
const store = StoreManager.getStore();
const dispatch = (type: string, data?: unknown) => store.dispatch({ type, data });
const session = () => store.getState().session;
const stored = () => storedSession().load();
const member = { userId: 'm1', authorization: { accessToken: 't1' }, showAds: true };

beforeEach(() => dispatch(types.LOGOUT_SUCCESS));

test('registers the device for the member after a sign-in, and unregisters it at the sign-out', async () => {
  jest.useFakeTimers();
  updateAppConfig({ PREMIUM_APP_ID: 'school' });
  jest.spyOn(pushService, 'getDeviceId').mockResolvedValue('device');
  const get = jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(null));
  dispatch(LoginActionTypes.LOGIN_SUCCESS, member);
  // The device is registered 100 ms after the sign-in, and only if the session number is still the
  // same.
  await jest.advanceTimersByTimeAsync(100);
  store.dispatch(SessionActions.logoutAsync() as never);
  // Lets the promises of the sign-out run without any time passing.
  await jest.advanceTimersByTimeAsync(0);
  const device = { supportedThirdPusherType: 0, id: 'device' };
  expect(get.mock.calls.map(([path, input]) => [path, input])).toEqual([
    ['/v4/me/registerappsubscription', { ...device, appId: 'school', appType: 'ios' }],
    ['/v3/me/unregisterappsubscription', device],
  ]);
  expect(session().userId).toBeUndefined();
  jest.useRealTimers();
});

test("lets an administrator act as a member, without the member's messages, and switch back", () => {
  jest.useFakeTimers();
  const subscribe = jest.spyOn(NotificationHelper, 'subscribe').mockResolvedValue();
  dispatch(LoginActionTypes.ADMIN_LOGIN_SUCCESS, { userId: 'boss', authorization: { accessToken: 'b' } });
  // The session before this sign-in has `superAdmin` set, so the reducer keeps the ID and token of
  // `boss` as backup data.
  dispatch(LoginActionTypes.LOGIN_SUCCESS, member);
  expect(session()).toMatchObject({ userId: 'm1', superAdmin: false, isLoginFromSuperAdmin: true });
  // Passes the delay of the registration. Without this, the next check would succeed even if a
  // subscription were still to come.
  jest.advanceTimersByTime(100);
  expect(subscribe).not.toHaveBeenCalled();
  dispatch(types.SWITCH_BACK_TO_SUPER_ADMIN, session().superAdminBackupData);
  expect(session()).toMatchObject({ userId: 'boss', superAdmin: true, authorization: { accessToken: 'b' } });

  // Clears `superAdmin`, so the same sign-in now counts as the member's own and subscribes.
  dispatch(types.LOGOUT_SUCCESS);
  dispatch(LoginActionTypes.LOGIN_SUCCESS, member);
  jest.advanceTimersByTime(100);
  expect(subscribe).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test('turns notifications off if the app was closed during a sign-out', () => {
  const unsubscribe = jest.spyOn(NotificationHelper, 'unsubscribe').mockReset();
  dispatch(types.GET_STORED_TOKEN_SUCCESS, member);
  expect(unsubscribe).not.toHaveBeenCalled();
  // Without a `userId` the reducer returns the state unchanged. The equal session number tells the
  // effect that nobody was stored.
  dispatch(types.GET_STORED_TOKEN_SUCCESS, {});
  expect(unsubscribe).toHaveBeenCalledTimes(1);
  unsubscribe.mockRestore();
});

test('stores the session of a member until the sign-out, and never that of a guest', async () => {
  store.dispatch(SessionActions.valuesChanged({ isConnected: true }));
  dispatch(LoginActionTypes.LOGIN_SUCCESS, member);
  expect(await stored()).toMatchObject({ userId: 'm1', isFirstLogin: true });
  store.dispatch(SessionActions.updateFirstLoginValue());
  expect(await stored()).toMatchObject({ userId: 'm1', isFirstLogin: false });
  // A sign-in stores only the fields it changes, but a refresh stores the whole session, from
  // which `storedFields` must remove `isConnected`.
  dispatch(types.REFRESH_SESSION_SUCCESS, member);
  expect(await stored()).not.toHaveProperty('isConnected');
  dispatch(types.LOGOUT_SUCCESS);
  expect(await stored()).toEqual({});
  expect(session().isConnected).toBe(true);

  dispatch(types.VIEW_AS_GUEST, { userId: 'guest', publicViewable: 3, networkId: 'n1' });
  // The color change does reach the storing effect, which leaves the storage alone because a guest
  // doesn't count as logged in.
  dispatch(GET_USER_COLOR_SUCCESS, { mainNavig: '#123456' });
  expect(session()).toMatchObject({ guestNetworkPublicViewable: 3, primaryColor: '#123456' });
  expect(await stored()).toEqual({});
  // A refresh can turn the guest into a member without beginning a new session, so it has to clear
  // the guest fields itself.
  dispatch(types.REFRESH_SESSION_SUCCESS, member);
  expect(session()).toMatchObject({ userId: 'm1', guestNetworkPublicViewable: 0, guestNetworkId: '' });
});

test('reads the school’s colours and the counts from the extra information, and uses defaults for missing ones', () => {
  dispatch(LoginActionTypes.LOGIN_SUCCESS, member);
  dispatch(LOAD_EXTRA_INFO_DONE, {
    colorObject: { mainNavig: '', subNavig: '#abcdef' },
    memberNewMessageRequestObject: { messageCount: 2 },
  });
  expect(session()).toMatchObject({
    primaryColor: PRIMARY_COLOR,
    secondaryColor: '#abcdef',
    newMessageCount: 2,
    newRequestCount: 0,
  });
  dispatch(types.LOGOUT_SUCCESS);
  expect(session().secondaryColor).toBe(SECONDARY_COLOR);
  // The session is back to its default color, but `UserStyle` isn't updated while there is no
  // `userId`.
  expect(UserStyle.secondary).toBe('#abcdef');
});

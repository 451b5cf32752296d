import AsyncStorage from '@react-native-async-storage/async-storage';
import { GET_USER_COLOR_SUCCESS, LoginActionTypes, SessionActionTypes as types } from './actionTypes';
import { begunPayment, chatDrafts, storedSession } from './storedSession';

const mockListeners: (() => void)[] = [];
jest.mock('@/platform/browserWindows', () => ({
  browserWindows: { onStorageChange: (_key: string, listener: () => void) => void mockListeners.push(listener) },
}));

const settle = () => new Promise(resolve => setTimeout(resolve, 20));
const stored = () => storedSession().load();
const replyFor = (userId: string) => ({ userId, authorization: { accessToken: userId, refreshToken: 'r' } });

/** Opens the app in another window of the same browser. */
async function openTab() {
  let store: any;
  let reset: any;
  jest.isolateModules(() => {
    const { NavigationService } = require('../navigation/NavigationService');
    reset = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
    require('./effects').startSessionEffects();
    store = require('../store/StoreManager').StoreManager.getStore();
  });
  const onStorageChange = mockListeners.at(-1)!;
  const tab = {
    reset,
    session: () => store.getState().session,
    dispatch: async (type: string, data?: unknown) => {
      store.dispatch({ type, data });
      await settle();
    },
    /** The browser reports that another window has changed the stored session. */
    receiveStorageChange: async () => {
      onStorageChange();
      await settle();
    },
  };
  await tab.dispatch(types.GET_STORED_TOKEN_SUCCESS, await stored());
  return tab;
}
type BrowserTab = Awaited<ReturnType<typeof openTab>>;

/** The server refuses a sign-out, and the page stays open. */
async function refuse({ dispatch }: BrowserTab) {
  jest.useFakeTimers();
  const refused = dispatch(types.LOGOUT_FAILURE);
  await jest.advanceTimersByTimeAsync(1000);
  // When a page is closing, its calls fail, too. So the session isn't stored again at once.
  expect((await stored()).userId).not.toBe('member');
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  await refused;
  await settle();
}

let one: BrowserTab;
let other: BrowserTab;
beforeEach(async () => {
  await AsyncStorage.clear();
  one = await openTab();
  await one.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('member'));
  other = await openTab();
  expect(other.session().userId).toBe('member');
});

test.each([
  ['a token refresh', types.RECEIVE_REFRESHED_TOKEN, { accessToken: 'new' }],
  ["a change of the school's colours", GET_USER_COLOR_SUCCESS, { mainNavig: '#123456' }],
  ['a sign-out', types.LOGOUT_SUCCESS, undefined],
])('keeps the sign-in or sign-out of another window after %s', async (_what, type, data) => {
  await other.dispatch(types.LOGOUT_SUCCESS);
  if (type !== types.LOGOUT_SUCCESS) await one.dispatch(type, data);
  expect(await stored()).toEqual({});
  await other.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('captain'));
  await one.dispatch(type, data);
  expect(await stored()).toMatchObject({ userId: 'captain', authorization: { accessToken: 'captain' } });
});

test('restarts a window when another window has signed in somebody else', async () => {
  await other.dispatch(GET_USER_COLOR_SUCCESS, { mainNavig: '#123456' });
  await one.receiveStorageChange();
  expect(one.reset).not.toHaveBeenCalled();

  await other.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('captain'));
  await one.receiveStorageChange();
  expect(one.session()).toMatchObject({ userId: undefined, hasExpired: false });
  expect(one.reset).toHaveBeenCalledWith('reset', 'APP_SPLASH');
  expect(await stored()).toMatchObject({ userId: 'captain' });
});

test('signs out an administrator who has acted as a member when another window signs out', async () => {
  await one.dispatch(LoginActionTypes.ADMIN_LOGIN_SUCCESS, replyFor('boss'));
  await one.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('member'));
  await one.dispatch(types.SWITCH_BACK_TO_SUPER_ADMIN, one.session().superAdminBackupData);
  await one.receiveStorageChange();
  expect(one.session().userId).toBe('boss');

  other = await openTab();
  await other.dispatch(types.LOGOUT_SUPER_ADMIN);
  await one.receiveStorageChange();
  expect(one.session().userId).toBeUndefined();
});

test('keeps a refreshed token when another window stores its session', async () => {
  await one.dispatch(types.RECEIVE_REFRESHED_TOKEN, { accessToken: 'new', refreshToken: 'r2' });
  await other.dispatch(GET_USER_COLOR_SUCCESS, { mainNavig: '#123456' });
  expect(await stored()).toMatchObject({ primaryColor: '#123456', authorization: { refreshToken: 'r2' } });
});

test('keeps separate sessions for a guest in one window and a member in another one', async () => {
  await other.dispatch(types.VIEW_AS_GUEST, { userId: 'guest', networkId: 'n1' });
  await other.dispatch(types.RECEIVE_REFRESHED_TOKEN, { accessToken: 'guest' });
  await other.receiveStorageChange();
  expect(other.session().userId).toBe('guest');
  await other.dispatch(types.LOGOUT_SUCCESS);
  expect(await stored()).toMatchObject({ userId: 'member', authorization: { accessToken: 'member' } });
});

test('deletes the stored session when a sign-out starts, and restores it when the server refuses', async () => {
  await other.dispatch(types.RECEIVE_REFRESHED_TOKEN, { accessToken: 'new', refreshToken: 'r2' });
  await one.dispatch(types.LOGOUT_ASYNC);
  expect(await stored()).toEqual({});
  await one.receiveStorageChange();
  // The last calls of this window use the token that the other one has refreshed.
  expect(one.session()).toMatchObject({ userId: 'member', authorization: { accessToken: 'new' } });

  await refuse(one);
  expect(await stored()).toMatchObject({ userId: 'member', authorization: { refreshToken: 'r2' } });
  await chatDrafts.save({ 'member 1': 'Hi' });
  await begunPayment.save({ order: '7' });
  await one.dispatch(types.LOGOUT_ASYNC);
  await one.dispatch(types.LOGOUT_SUCCESS);
  expect([await stored(), await chatDrafts.load(), await begunPayment.load()]).toEqual([{}, {}, {}]);
});

test('ends the session after a refused sign-out when another window has signed in somebody else', async () => {
  await one.dispatch(types.LOGOUT_ASYNC);
  await other.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('captain'));
  await one.receiveStorageChange();
  expect(one.session().userId).toBe('member');
  await refuse(one);
  expect(await stored()).toMatchObject({ userId: 'captain', authorization: { accessToken: 'captain' } });
  expect(one.session().userId).toBeUndefined();
});

test('keeps members signed in when storage is full', async () => {
  await other.dispatch(types.LOGOUT_SUCCESS);
  const full = jest.spyOn(AsyncStorage, 'setItem').mockRejectedValue(new Error('full'));
  await other.dispatch(LoginActionTypes.LOGIN_SUCCESS, replyFor('captain'));
  await other.receiveStorageChange();
  expect(other.session().userId).toBe('captain');
  full.mockRestore();
});

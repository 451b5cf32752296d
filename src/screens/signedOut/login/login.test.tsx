import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { updateAppConfig } from '@/core/AppConfig';
import { CALL_UP_APP_TYPE, USER_GUEST } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { readCallUp } from '@/core/links/callUp';
import { NavigationService } from '@/core/navigation/NavigationService';
import { passwordDigest } from '@/core/passwordDigest';
import { VisibilityContext } from '@/core/screens/visibility';
import { SessionActions } from '@/core/session/actions';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { openExternal } from '@/platform/openExternal';
import { switchNetworkItem } from '../schools';
import { LoginScreen } from './LoginScreen';

jest.mock('@/platform/openExternal', () => ({ openExternal: jest.fn(async () => true) }));
jest.mock('@/platform/randomId', () => ({ randomId: () => 'own-state' }));
jest.mock('expo-apple-authentication', () => ({
  AppleAuthenticationScope: {},
  signInAsync: async ({ state }: any) => ({
    state,
    email: 'ann@apple.test',
    fullName: { givenName: 'Ann', familyName: 'Lee' },
    identityToken: 'identity',
    authorizationCode: 'code',
  }),
}));
// The page offers all ways to sign in.
updateAppConfig({ IS_APP_UNDER_REVIEW: false, FACEBOOK_CLIENT_ID: 'a&b', SITE_BASE: 'https://site.test' });

const PASSWORD = 'correct horse 7';
const store = StoreManager.getStore();
const session = () => store.getState().session;
const actions: unknown[] = [];
afterAction(action => void actions.push(action));

/** Requests wait here until a test answers them. */
let pendingRequests: { path: string; body: any; reply: (data: any) => void; refuse: (error: ApiError) => void }[];
const schools = () => pendingRequests.filter(({ path }) => path.includes('views/mobile/members/login'));
const request = (path: string) => pendingRequests.find(sent => sent.path.includes(path))!;
const answer = (path: string, data: object) => act(async () => request(path).reply(data));
const refuse = (path: string, error: ApiError) => act(async () => request(path).refuse(error));

beforeEach(() => {
  pendingRequests = [];
  actions.length = 0;
  jest.clearAllMocks();
  jest.spyOn(ApiService, 'post').mockImplementation((path: string, body: any, reply: any, refuse: any) => {
    pendingRequests.push({ path, body, reply, refuse });
  });
  for (const way of ['navigateToPage', 'navigateByAction', 'resetToMainTab'] as const) {
    jest.spyOn(NavigationService, way).mockImplementation(() => {});
  }
  store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS });
});

async function open(navParams = {}) {
  const navigation = {
    isFocused: () => true,
    addListener: (_event: string, listener: () => void) => {
      queueMicrotask(listener);
      return () => {};
    },
  };
  const Screen = LoginScreen as any;
  const page = (isVisible: boolean, refreshParams = {}) => (
    <Provider store={store}>
      <VisibilityContext value={isVisible}>
        <Screen navigation={navigation} route={{ params: { navParams, params: { refreshParams } } }} />
      </VisibilityContext>
    </Provider>
  );
  const { rerender } = render(page(true));
  // The page renders its form before it requests the school.
  await act(() => new Promise(resolve => setTimeout(resolve, 60)));
  jest
    .spyOn(NavigationService, 'refreshCurrentPageWithParam')
    .mockImplementation(refreshParams => rerender(page(true, refreshParams)));
  return { cover: () => rerender(page(false)) };
}

async function signIn() {
  await open();
  submit();
}

function submit() {
  fireEvent.changeText(screen.getByPlaceholderText('Email'), 'ann@demo.test');
  fireEvent.changeText(screen.getByPlaceholderText('Password'), PASSWORD);
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
}

test.each([
  ['a member after a reply without a type', { userId: 'm1' }, { userId: 'm1', superAdmin: false }, 'APP_MAIN'],
  [
    'an administrator after a reply of type 3',
    { type: 3, userId: 'boss' },
    { userId: 'boss', superAdmin: true },
    'APP_ADMIN',
  ],
  [
    'a member after a reply of type 2 without an address',
    { type: 2, url: '', userId: 'm1' },
    { userId: 'm1' },
    'APP_MAIN',
  ],
])('signs in %s', async (_kind, reply, expected, start) => {
  await signIn();
  await answer('/members/login', {}); // the school
  await act(async () => pendingRequests.find(({ path }) => path === '/v3/members/login')!.reply(reply));
  expect(session()).toMatchObject(expected);
  expect(NavigationService.navigateByAction).toHaveBeenCalledTimes(1);
  expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', start);
});

test('signs nobody in when the school has single sign-on or the account is not activated', async () => {
  await signIn();
  const { reply } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  await act(async () => reply({ type: 2, ssoSchoolId: 'a&b' }));
  expect(openExternal).toHaveBeenCalledWith(expect.stringMatching(/\/AppSSORedirect\.aspx\?SchId=a%26b$/), true);

  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  await act(async () => pendingRequests.findLast(({ path }) => path === '/v3/members/login')!.reply({ type: 1 }));
  expect(screen.getByRole('alert')).toHaveTextContent(/confirm this email address .* into Quelvaris\./);
  expect(session().userId).toBeUndefined();
});

test("sends only the password's digest, and keeps the password out of the actions and the store", async () => {
  await signIn();
  const { body } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  expect(body).toEqual({ email: 'ann@demo.test', password: passwordDigest(PASSWORD), schoolId: '' });
  const withoutPages = (key: string, value: unknown) => (key === 'pageStore' ? undefined : value);
  expect(JSON.stringify([body, actions, store.getState()], withoutPages)).not.toContain(PASSWORD);
});

const APPLE = {
  email: 'ann@apple.test',
  id_token: 'identity',
  code: 'code',
  state: 'own-state',
  user: { email: 'ann@apple.test', name: { firstName: 'Ann', lastName: 'Lee' } },
};
const MAIL = { email: 'ann@demo.test', networkId: 'n1', url: 'https://site.test/VoruDeVuz.aspx', loginFor: 4 };

test.each([
  ['Login With Facebook', '/v3/members/fblogin?accesstoken=a%26b', {}],
  ['Sign in with Apple', '/v3/members/applelogin', APPLE],
  ['Email Me a Link', '/members/sendloginlink', MAIL],
  ['View as Guest', '/v3/members/loginasguest?networkId=n1', {}],
])('sends the whole request after a tap on "%s"', async (button, path, body) => {
  await open();
  await answer('views/mobile/members/login', { network: { id: 'n1', name: 'North' } });
  fireEvent.changeText(screen.getByPlaceholderText('Email'), 'ann@demo.test');
  await act(async () => fireEvent.press(screen.getByText(button)));
  const sent = pendingRequests.at(-1)!;
  expect([sent.path, sent.body]).toEqual([path, body]);
});

test.each([
  [
    'signs in',
    'voruDeVuz=5&email=ann@demo.test&token=t7&expiration=9',
    '/members/verifylogintoken',
    { email: 'ann@demo.test', token: 't7', expiration: '9' },
  ],
  [
    'activates an account',
    'voruDeVuz=6&AID=a1&MemberID=m1&token=t7&Expiration=9',
    '/v3/members/activate',
    { memberActivationId: 'a1', memberId: 'm1', token: 't7', expiration: '9' },
  ],
])('sends the data of a link that %s', async (_what, query, path, body) => {
  await open(readCallUp(`https://site.test/VoruDeVuz.aspx?${query}`));
  expect(request(path).body).toEqual(body);
});

test('signs in once when the return key is pressed twice', async () => {
  await signIn();
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  expect(pendingRequests.filter(({ path }) => path === '/v3/members/login')).toHaveLength(1);
});

test.each([
  ['does not request the school again when the server has refused it', { code: 7, message: 'No' }, true, 1],
  [
    'requests the school again when the server was unreachable',
    { code: 1, message: 'No connection', isUnreachable: true },
    true,
    2,
  ],
  [
    'does not request the school again while another page is visible',
    { code: 1, message: 'No connection', isUnreachable: true },
    false,
    1,
  ],
  ['requests the school again after a fault on the server', { code: 1, message: 'Out of order' }, true, 2],
])('%s', async (_how, error, staysSeen, times) => {
  const { cover } = await open();
  jest.useFakeTimers();
  if (!staysSeen) cover();
  await refuse('views/mobile/members/login', error);
  AppState.currentState = 'background';
  await act(async () => jest.advanceTimersByTime(10_000));
  expect(schools()).toHaveLength(1);
  AppState.currentState = 'active';
  await act(async () => jest.advanceTimersByTime(10_000));
  jest.useRealTimers();
  expect(schools()).toHaveLength(times);
});

test('keeps the school that was chosen in the registration when the reply names another one', async () => {
  await open();
  const ssoSchool = { id: 'n2', name: 'South', ssoEnabled: true, ssoUrl: '/sso' };
  act(() => void store.dispatch(switchNetworkItem(ssoSchool, 'APP_LOGIN')));
  await answer('views/mobile/members/login', { network: { id: 'n1', name: 'North' } });
  fireEvent.press(screen.getByText('South'));
  const list = { sourceRouteName: 'APP_LOGIN', selectedItem: ssoSchool };
  expect(NavigationService.navigateToPage).toHaveBeenLastCalledWith('APP_NETWORK_SELECTOR', list);
  await act(async () => fireEvent.press(screen.getByText('Login Via Portal')));
  expect(openExternal).toHaveBeenLastCalledWith('https://site.test/AppSSORedirect.aspx?SchId=n2', true);
  fireEvent.press(screen.getByText('View as Guest'));
  expect(request('loginasguest').path).toContain('n2');
});

test('opens the registration with the entered address when the account does not exist', async () => {
  await signIn();
  jest.useFakeTimers();
  const { refuse } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  act(() => refuse({ code: 100, message: 'Who?' }));
  expect(screen.getByRole('alert')).toHaveTextContent('Who?');
  act(() => jest.advanceTimersByTime(500));
  jest.useRealTimers();
  // The user may have created an account before they return.
  expect(screen.queryByRole('alert')).toBeNull();
  expect(NavigationService.navigateToPage).toHaveBeenCalledWith('APP_REGISTER', {
    accountNotExist: true,
    email: 'ann@demo.test',
  });
});

test('opens the school’s tab when the user signs in as a guest', async () => {
  await open();
  expect(screen.queryByText('View as Guest')).toBeNull();
  await answer('views/mobile/members/login', { network: { id: 'n1', name: 'North' } });
  fireEvent.press(screen.getByText('View as Guest'));
  await answer('loginasguest?networkId=n1', { userId: USER_GUEST, networkId: 'n1', publicViewable: 2 });
  expect(session()).toMatchObject({ userId: USER_GUEST, guestNetworkId: 'n1' });
  expect(NavigationService.resetToMainTab).toHaveBeenCalledWith('APP_MAIN_NETWORK', { networkId: 'n1' });
});

test('says that the sign-in has expired until the user signs in again', async () => {
  store.dispatch(SessionActions.valuesChanged({ hasExpired: true }));
  await open();
  expect(screen.getByRole('alert')).toHaveTextContent('Your sign-in has expired. Please sign in again.');
  const lastSignIn = () => pendingRequests.findLast(({ path }) => path === '/v3/members/login')!;
  submit();
  expect(screen.queryByRole('alert')).toBeNull();
  await act(async () => lastSignIn().refuse({ code: 7, message: 'Wrong password' }));
  expect(screen.getByRole('alert')).toHaveTextContent('Wrong password');
  submit();
  await act(async () => lastSignIn().reply({ userId: 'm1' }));
  expect(session().hasExpired).toBe(false);
});

test("keeps the school, and can sign in again, when a guest's session ends", async () => {
  store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: USER_GUEST } });
  await signIn();
  const school = { id: 'n1', name: 'North' };
  await answer('views/mobile/members/login', { network: school });
  pendingRequests = [];
  act(() => void store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS, hasExpired: true, wasGuest: true }));
  screen.getByText('North');
  expect(request('views/mobile/members/login')).toBeTruthy();
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  expect(pendingRequests.findLast(({ path }) => path === '/v3/members/login')!.body).toMatchObject({ schoolId: 'n1' });
});

test('signs in when a link is tapped again after a failure', async () => {
  await open();
  const callUpParam = { fromVoruDeVuz: true, callUpType: CALL_UP_APP_TYPE.EMAIL_LOGIN, email: 'b', token: 't' };
  const tap = () =>
    act(async () =>
      NavigationService.refreshCurrentPageWithParam({ callUpParam: { ...callUpParam, expiration: '9' } }),
    );
  await tap();
  await refuse('verifylogintoken', { code: 1, message: 'No connection', isUnreachable: true });
  await tap();
  expect(pendingRequests.filter(({ path }) => path.includes('verifylogintoken'))).toHaveLength(2);
});

describe('sign-in link', () => {
  const link = {
    fromVoruDeVuz: true,
    callUpType: CALL_UP_APP_TYPE.EMAIL_LOGIN,
    email: 'b',
    token: 't',
    expiration: '9',
  };
  beforeEach(async () => {
    store.dispatch({ type: SessionActionTypes.GET_STORED_TOKEN_SUCCESS, data: { userId: 'm1' } });
    await open({ callUpParam: link });
    // Pages that open now would belong to the former member.
    expect(NavigationService.navigateByAction).not.toHaveBeenCalled();
  });

  test('signs in its member before the main tabs open when another member was signed in', async () => {
    await answer('verifylogintoken', { userId: 'm2' });
    expect(session().userId).toBe('m2');
    expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', 'APP_MAIN');
  });

  test('keeps the former member signed in when it is no longer valid', async () => {
    await refuse('verifylogintoken', { code: 1, message: 'Too late.' });
    expect(session().userId).toBe('m1');
    expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', 'APP_MAIN');
  });
});

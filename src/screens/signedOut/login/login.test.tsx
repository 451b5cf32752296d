import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';
import { CALL_UP_APP_TYPE, USER_GUEST } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { VisibilityContext } from '@/core/screens/visibility';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { openExternal } from '@/platform/openExternal';
import { switchNetworkItem } from '../schools';
import { LoginScreen } from './LoginScreen';

jest.mock('@/platform/openExternal', () => ({ openExternal: jest.fn(async () => true) }));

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
  // The page asks for the school once its form is drawn.
  await act(() => new Promise(resolve => setTimeout(resolve, 60)));
  jest
    .spyOn(NavigationService, 'refreshCurrentPageWithParam')
    .mockImplementation(refreshParams => rerender(page(true, refreshParams)));
  return { cover: () => rerender(page(false)) };
}

async function signIn() {
  await open();
  fireEvent.changeText(screen.getByPlaceholderText('Email'), 'ann@demo.test');
  fireEvent.changeText(screen.getByPlaceholderText('Password'), PASSWORD);
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
}

test.each([
  ['no type', { userId: 'm1' }, { userId: 'm1', superAdmin: false }, 'APP_MAIN'],
  ['type 3', { type: 3, userId: 'boss' }, { userId: 'boss', superAdmin: true }, 'APP_ADMIN'],
  ['type 2 with an empty address', { type: 2, url: '', userId: 'm1' }, { userId: 'm1' }, 'APP_MAIN'],
])('a reply with %s signs in', async (_kind, reply, expected, start) => {
  await signIn();
  await answer('/members/login', {}); // the school
  await act(async () => pendingRequests.find(({ path }) => path === '/v3/members/login')!.reply(reply));
  expect(session()).toMatchObject(expected);
  expect(NavigationService.navigateByAction).toHaveBeenCalledTimes(1);
  expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', start);
});

test('a school with its own sign-on and an account without activation sign nobody in', async () => {
  await signIn();
  const { reply } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  await act(async () => reply({ type: 2, ssoSchoolId: 'a&b' }));
  expect(openExternal).toHaveBeenCalledWith(expect.stringMatching(/\/AppSSORedirect\.aspx\?SchId=a%26b$/), true);

  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  await act(async () => pendingRequests.findLast(({ path }) => path === '/v3/members/login')!.reply({ type: 1 }));
  expect(screen.getByRole('alert')).toHaveTextContent(/confirm this email address .* into Quelvaris\./);
  expect(session().userId).toBeUndefined();
});

test('the typed password reaches neither an action, nor the store, nor the request', async () => {
  await signIn();
  const { body } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  expect(body).toMatchObject({ email: 'ann@demo.test', schoolId: '' });
  expect(body.password).toBeTruthy();
  const withoutPages = (key: string, value: unknown) => (key === 'pageStore' ? undefined : value);
  expect(JSON.stringify([body, actions, store.getState()], withoutPages)).not.toContain(PASSWORD);
});

test('the return key pressed twice signs in once', async () => {
  await signIn();
  fireEvent(screen.getByPlaceholderText('Password'), 'submitEditing');
  expect(pendingRequests.filter(({ path }) => path === '/v3/members/login')).toHaveLength(1);
});

test.each([
  ['refused', { code: 7, message: 'No' }, true, 1],
  ['unreachable', { code: 1, message: 'No connection', isUnreachable: true }, true, 2],
  ['unreachable under another page', { code: 1, message: 'No connection', isUnreachable: true }, false, 1],
  ['out of order', { code: 1, message: 'Out of order' }, true, 2],
])('a school that is %s is asked for again only where that can help', async (_how, error, staysSeen, times) => {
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

test('the school that the registration hands over stays, whatever the page loads', async () => {
  await open();
  const portal = { id: 'n2', name: 'South', ssoEnabled: true, ssoUrl: '/sso' };
  act(() => void store.dispatch(switchNetworkItem(portal, 'APP_LOGIN')));
  await answer('views/mobile/members/login', { network: { id: 'n1', name: 'North' } });
  screen.getByText('South');
  fireEvent.press(screen.getByText('View as Guest'));
  expect(request('loginasguest').path).toContain('n2');
});

test('an unknown address leads to the registration, which knows it already', async () => {
  await signIn();
  jest.useFakeTimers();
  const { refuse } = pendingRequests.find(({ path }) => path === '/v3/members/login')!;
  act(() => refuse({ code: 100, message: 'Who?' }));
  expect(screen.getByRole('alert')).toHaveTextContent('Who?');
  act(() => jest.advanceTimersByTime(500));
  jest.useRealTimers();
  // Whoever comes back may have an account by then.
  expect(screen.queryByRole('alert')).toBeNull();
  expect(NavigationService.navigateToPage).toHaveBeenCalledWith('APP_REGISTER', {
    accountNotExist: true,
    email: 'ann@demo.test',
  });
});

test("a guest lands on the school's own tab", async () => {
  await open();
  expect(screen.queryByText('View as Guest')).toBeNull();
  await answer('views/mobile/members/login', { network: { id: 'n1', name: 'North' } });
  fireEvent.press(screen.getByText('View as Guest'));
  await answer('loginasguest?networkId=n1', { userId: USER_GUEST, networkId: 'n1', publicViewable: 2 });
  expect(session()).toMatchObject({ userId: USER_GUEST, guestNetworkId: 'n1' });
  expect(NavigationService.resetToMainTab).toHaveBeenCalledWith('APP_MAIN_NETWORK', { networkId: 'n1' });
});

test("the end of a guest's session leaves the school and frees the form", async () => {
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

test('a link whose sign-in has failed signs in when it is tapped again', async () => {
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

describe('a link that arrives while a member is signed in', () => {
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
    // Pages opened now would be the former member's.
    expect(NavigationService.navigateByAction).not.toHaveBeenCalled();
  });

  test('puts its own member in their place before the main tabs open', async () => {
    await answer('verifylogintoken', { userId: 'm2' });
    expect(session().userId).toBe('m2');
    expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', 'APP_MAIN');
  });

  test('leaves them signed in when it is no longer valid', async () => {
    await refuse('verifylogintoken', { code: 1, message: 'Too late.' });
    expect(session().userId).toBe('m1');
    expect(NavigationService.navigateByAction).toHaveBeenCalledWith('reset', 'APP_MAIN');
  });
});

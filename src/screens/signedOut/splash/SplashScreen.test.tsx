import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { sendRequest } from '@/core/api/request';
import { VoruDeVuzHelper } from '@/core/links/VoruDeVuzHelper';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { storedSession } from '@/core/session/storedSession';
import { StoreManager } from '@/core/store/StoreManager';
import { alerts, calls, lastCall, openPage } from '@/testing/page';
import { SplashScreen } from './SplashScreen';

const store = StoreManager.getStore();
const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const reset = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
const openedRoutes = () => [
  ...navigate.mock.calls.map(([route]) => route),
  ...reset.mock.calls.map(([, route]) => route),
];
const wait = (time: number) => act(async () => jest.advanceTimersByTime(time));

let isOnTop: boolean;
let focus: () => void;

/** Starts the app with `stored` as its stored session. If `isShown` is false, the navigator reports the page later. */
async function start(stored?: object, isShown = true) {
  await openPage(View);
  await act(async () => store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS }));
  if (stored) await storedSession().save(stored);
  isOnTop = true;
  const navigation = {
    isFocused: () => isOnTop,
    addListener: (_event: string, listener: () => void) => {
      focus = listener;
      return () => {};
    },
  };
  const Splash = SplashScreen as any;
  render(
    <Provider store={store}>
      <Splash navigation={navigation} />
    </Provider>,
  );
  if (isShown) act(() => focus());
  for (let turn = 0; turn < 3; turn++) await act(async () => {});
}

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick', 'setImmediate'] });
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

test('opens the sign-in page without a stored session, and again when the user returns', async () => {
  await start();
  await lastCall('loadapp').succeed({});
  await lastCall('common/default').succeed({});
  expect(openedRoutes()).toEqual(['APP']);
  expect(calls.some(({ path }) => path.includes('memberextrainfo'))).toBe(false);
  act(() => focus());
  expect(openedRoutes()).toEqual(['APP', 'APP']);
});

test('opens the next page once when start-up ends before the splash screen is visible', async () => {
  await start(undefined, false);
  await lastCall('loadapp').succeed({});
  await lastCall('common/default').succeed({});
  expect(openedRoutes()).toEqual([]);
  act(() => focus());
  expect(openedRoutes()).toEqual(['APP']);
});

test.each([
  [{ userId: 'm1' }, 'APP_MAIN'],
  [{ userId: 'boss', superAdmin: true }, 'APP_ADMIN'],
])('restores the session %j and opens %s', async (stored, route) => {
  await start(stored);
  await lastCall('loadapp').succeed({});
  await lastCall('common/default').succeed({});
  expect(openedRoutes()).toEqual([]);
  await lastCall('memberextrainfo').succeed({});
  expect(openedRoutes()).toEqual([route]);
});

test.each([
  ['APP_OFFLINE_HOME', ['APP_MAIN']],
  ['APP_OFFLINE_GAME_LIST', []],
])('opens the main tabs after a start-up that has ended while the page %s was visible', async (route, routes) => {
  const release = jest.spyOn(VoruDeVuzHelper, 'release');
  const name = jest.spyOn(NavigationService, 'getCurrentScreenRouterName').mockReturnValue(route);
  await start({ userId: 'm1' });
  isOnTop = false;
  await lastCall('loadapp').succeed({});
  await lastCall('common/default').succeed({});
  await lastCall('memberextrainfo').succeed({});
  expect(openedRoutes()).toEqual(routes);
  // From now on links open, no matter which page is visible.
  expect(release).toHaveBeenCalled();
  name.mockRestore();
  isOnTop = true;
  if (!routes.length) act(() => focus());
  expect(openedRoutes()).toEqual(['APP_MAIN']);
});

const waitLong = () => wait(15_000);
test.each<[number, string, () => unknown, object?]>([
  [1, 'the start takes long', waitLong],
  [
    1,
    'the server can’t be reached',
    async () => {
      await lastCall('loadapp').fail(1, { isUnreachable: true });
      await waitLong();
    },
  ],
  [0, 'the server refuses the start', () => lastCall('loadapp').fail(1)],
  [0, 'no game is stored', waitLong, { hasGame: false }],
  [0, 'another page is open', waitLong, { isCovered: true }],
  [0, 'the device has no network, because `App` asks then', waitLong, { isConnected: false }],
])('asks %i times whether to go offline if %s', async (times, _case, happen, given = {}) => {
  const { hasGame, isCovered, isConnected } = { hasGame: true, isCovered: false, isConnected: true, ...given };
  if (hasGame) await AsyncStorage.setItem('OFFLINE_STORAGE_GAME_KEY/1@0', '{}');
  await start({ userId: 'm1' });
  await act(async () => store.dispatch({ type: SessionActionTypes.CONNECTION_CHANGED, isConnected }));
  isOnTop = !isCovered;
  await happen();
  expect(alerts.map(({ title }) => title)).toEqual(Array(times).fill('Disconnected'));
  await AsyncStorage.removeItem('OFFLINE_STORAGE_GAME_KEY/1@0');
});

test('closes the question whether to go offline when the server replies after a failed start', async () => {
  await start({ userId: 'm1' });
  const close = jest.fn();
  mountHost('alert', { show: () => {}, close });
  await lastCall('loadapp').fail(1, { isUnreachable: true });
  expect(close).not.toHaveBeenCalled();
  globalThis.fetch = async () => new Response('{}');
  await sendRequest({ method: 'post', url: 'https://api.test', headers: {}, body: {}, timeout: 1000 });
  await wait(0);
  expect(close).toHaveBeenCalledWith('Disconnected');
});

test('closes the question whether to go offline when the start succeeds', async () => {
  await start({ userId: 'm1' });
  const close = jest.fn();
  mountHost('alert', { show: () => {}, close });
  await lastCall('loadapp').succeed({});
  await lastCall('common/default').succeed({});
  expect(close).not.toHaveBeenCalled();
  await lastCall('memberextrainfo').succeed({});
  expect(close).toHaveBeenCalledWith('Disconnected');
});

test('opens the next page some time after a failure, unless another page has opened by then', async () => {
  for (const [staysOnTop, routes] of [
    [true, ['APP_MAIN']],
    [false, []],
  ] as const) {
    jest.clearAllMocks();
    await start({ userId: 'm1' }, false);
    await lastCall('loadapp').fail(1);
    act(() => focus()); // the first focus event may come after a failure
    expect(openedRoutes()).toEqual([]);
    isOnTop = staysOnTop;
    await wait(5000);
    expect(openedRoutes()).toEqual(routes);
  }
});

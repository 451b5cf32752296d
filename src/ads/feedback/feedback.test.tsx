/*
 * Runs the connected prompt against a real store, with the server, the device and the store review
 * replaced. `open` sets the usage figures, logs in and renders; the tests then tap and move the
 * fake clock past the dialog's delay. `reply` is what the server says about earlier answers,
 * `reports` collects what the prompt sends, and `refuse` lets a test fail the latest report when
 * it chooses.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { updateAppConfig } from '@/core/AppConfig';
import { USER_GUEST } from '@/core/AppConstants';
import { type ApiError, ApiService } from '@/core/api/ApiService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { rateInStore } from '@/platform/storeReview';
import { AppFeedbackHelper } from '../AppFeedbackHelper';
import { FeedbackPromptView } from './FeedbackPromptView';

// The mock has only `rateInStore`. A test that presses the button of the store step would also
// need `openWriteReviewPage`.
jest.mock('@/platform/storeReview', () => ({ rateInStore: jest.fn() }));
// Jest runs this call before the imports, so `phone` is declared inside the factory. Its values
// come back in the expected report as "Acme - P1" and "Ox - 7".
jest.mock('expo-device', () => {
  const phone = { brand: 'Acme', modelName: 'P1', osName: 'Ox', osVersion: '7' };
  return { ...jest.requireActual('expo-device'), ...phone };
});

const store = StoreManager.getStore();
const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString();
let reply: object;
let reports: any[];
let refuse: ((error: ApiError) => void) | undefined;

beforeEach(() => {
  jest.useFakeTimers();
  reply = { isMemberRespondFeedback: 0, enableOnlineChat: false };
  reports = [];
  // Reads `reply` when the request is made, so a test can change it until it calls `open`.
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(reply));
  // Calls neither callback, so a report stays unanswered until a test uses `refuse`.
  jest.spyOn(ApiService, 'post').mockImplementation((_path, report, _onSuccess, onFailure) => {
    reports.push(report);
    refuse = onFailure;
  });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/**
 * The defaults make a rating due: eleven starts are enough, even one day after the first.
 */
async function open({ userId = 'm1', times = 11, firstOpened = daysAgo(1) as string | null } = {}) {
  jest.spyOn(AppFeedbackHelper, 'appOpenTimes', 'get').mockReturnValue(times);
  jest.spyOn(AppFeedbackHelper, 'firstOpenDate', 'get').mockReturnValue(firstOpened);
  // The login has to come before rendering, because the prompt checks the user when it mounts.
  await act(async () => store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId } }));
  render(
    <Provider store={store}>
      <FeedbackPromptView />
    </Provider>,
  );
}
/**
 * "Maybe Later" belongs to the rating step alone, so this is also false while the feedback form is
 * shown.
 */
const isOpen = () => screen.queryByText('Maybe Later') !== null;
const press = (element: any) => act(async () => fireEvent.press(element));
const star = (count: number) => screen.getByLabelText(`${count} / 5`);
/**
 * Equals `STEP_DELAY`, so a waiting change of the dialog has happened afterwards.
 */
const wait = () => act(async () => void jest.advanceTimersByTime(400));

// The cases lie close to both sides of each limit. Ten starts and 6.9 days meet neither condition,
// while 7.1 days are enough with two starts. After "Maybe Later", 29 days are too few and 31 are
// enough.
test.each([
  ['for a rating after more than ten starts', {}, {}, true],
  ['nothing after ten starts in less than a week', { times: 10, firstOpened: daysAgo(6.9) }, {}, false],
  ['for a rating more than a week after the first start', { times: 2, firstOpened: daysAgo(7.1) }, {}, true],
  ['nothing before a start was counted', { firstOpened: null }, {}, false],
  ['nothing 29 days after "Maybe Later"', {}, { isMemberRespondFeedback: -1, lastActionTime: daysAgo(29) }, false],
  ['for a rating 31 days after "Maybe Later"', {}, { isMemberRespondFeedback: -1, lastActionTime: daysAgo(31) }, true],
  ['nothing after the member has answered', {}, { isMemberRespondFeedback: 1, lastActionTime: daysAgo(400) }, false],
  ['nothing when the user is a guest', { userId: USER_GUEST }, {}, false],
])('asks %s', async (_name, usage, answer, expected) => {
  Object.assign(reply, answer);
  await open(usage);
  expect(isOpen()).toBe(expected);
});

test('opens the store and sends one report after five stars, even if more buttons are tapped', async () => {
  await open();
  await press(star(5));
  // No time has passed since the fifth star, so the closing timer is still pending and this tap
  // and the next are dropped.
  await press(star(4));
  await press(screen.getByText('Maybe Later'));
  await wait();
  expect(isOpen()).toBe(false);
  expect(rateInStore).toHaveBeenCalledTimes(1);
  expect(reports).toEqual([expect.objectContaining({ rating: 5, feedbackContent: '' })]);
});

test('asks what went wrong after two stars, refuses an empty text, and reports the device', async () => {
  updateAppConfig({ APP_CLIENT_VERSION: '2.3.3', APP_CLIENT_BUILD: '44' });
  await open();
  await press(star(2));
  // Two stars only lead to the form; nothing is sent before the member submits or cancels.
  expect(reports).toEqual([]);
  await wait();
  expect(screen.queryByText('Open Online Chat')).toBeNull();
  await press(screen.getByText('Submit'));
  // The empty text was refused without closing the form, so the same form can be filled in next.
  expect(reports).toEqual([]);
  fireEvent.changeText(screen.getByPlaceholderText(/^Suggest us/), 'Too slow');
  // The fake clock stands still between taps, so the report carries exactly this date.
  const reportDate = new Date().toISOString();
  await press(screen.getByText('Submit'));
  await wait();
  expect(screen.queryByText('Submit')).toBeNull();
  expect(reports).toEqual([
    {
      rating: 2,
      feedbackContent: 'Too slow',
      reportDate,
      device: 'Acme - P1',
      oS: 'Ox - 7',
      appVersion: '2.3.3(44)',
      extraDeviceInfo: expect.stringContaining('"systemVersion":"7"'),
    },
  ]);

  // If the server refuses the text, the form shows it again, even if the refusal arrives before the dialog has closed.
  await act(async () => refuse?.({ code: 1, message: 'off' }));
  // The first refusal came after the dialog had closed and opened it again. This second report is
  // refused before the 400 ms are over, so the wait below would hide the form if the closing timer
  // were still running.
  await press(screen.getByText('Submit'));
  await act(async () => refuse?.({ code: 1, message: 'off' }));
  await wait();
  expect(screen.getByDisplayValue('Too slow')).toBeTruthy();
});

test("sends the app's settings without secrets", async () => {
  // The secret value sits in a plain setting, in a key and inside a nested object, and once more
  // in the address below.
  const secrets = { APP_CLIENT_SECRET: 's3cret', RECAPTCHA_SITE_KEY: 's3cret', MAPS: { API_KEY: 's3cret' } };
  updateAppConfig({
    ...secrets,
    APP_CLIENT_VERSION: '2.3.3',
    INITIAL_URL: 'https://demo.test/open?voruDeVuz=1&token=s3cret',
  });
  await open();
  await press(screen.getByText('Maybe Later'));
  const [{ rating, extraDeviceInfo }] = reports;
  expect(rating).toBe(-1);
  expect(extraDeviceInfo).not.toContain('s3cret');
  // Setting names arrive in camel case. The address keeps its path but loses everything from the
  // question mark on, and `sessionStorageKey` is still sent although its name ends in "Key".
  expect(JSON.parse(extraDeviceInfo).appConfig).toMatchObject({
    appClientVersion: '2.3.3',
    sessionStorageKey: 'SESSION_STORAGE_KEY',
    initialUrl: 'https://demo.test/open',
  });
});

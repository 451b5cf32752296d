import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { updateAppConfig } from '@/core/AppConfig';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes, SessionActionTypes } from '@/core/session/actionTypes';
import { SessionValues } from '@/core/session/SessionValues';
import { StoreManager } from '@/core/store/StoreManager';
import * as external from '@/platform/openExternal';
import { mountVendorPages } from '@/platform/vendorPages';
import { LoginDoneNotificationModalView } from './LoginDoneNotificationModalView';

const store = StoreManager.getStore();
const premiumAppInfo = {
  isAvailable: true,
  networkName: 'Alder Bay',
  appName: 'Bay Rec',
  androidDownloadCustomAppLink: 'https://android.test',
  iosDownloadCustomAppLink: 'https://ios.test',
};
const requests: string[] = [];

beforeEach(async () => {
  requests.length = 0;
  jest.spyOn(ApiService, 'get').mockImplementation((path, _input, onSuccess) => {
    requests.push(path);
    onSuccess?.({ premiumAppInfo: { ...premiumAppInfo } });
  });
  const offer = { showAds: true, isAdFree: false, hideAdFreeFee: false, adFreeSemesterFee: 8 };
  const data = { userId: 'm1', isAdminInAnyNetwork: false, ...offer };
  await act(async () => store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data }));
});
afterEach(() => updateAppConfig({ IS_PREMIUM_APP: true, IS_APP_UNDER_REVIEW: true }));

const open = () =>
  render(
    <Provider store={store}>
      <LoginDoneNotificationModalView />
    </Provider>,
  );
const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));
const resume = () => act(async () => store.dispatch({ type: SessionActionTypes.APP_BECOME_ACTIVE }));

test("offers a school's own app after a sign-in and after each return to the app", async () => {
  updateAppConfig({ IS_PREMIUM_APP: false, IS_APP_UNDER_REVIEW: false });
  open();
  expect(SessionValues.get('isFirstLogin')).toBe(false);
  await press('Continue');
  expect(screen.queryByText('Continue')).toBeNull();
  for (const times of [2, 3]) {
    await press('Dismiss');
    expect(screen.queryByText('Dismiss')).toBeNull();
    await resume();
    expect(requests).toHaveLength(times);
    expect(screen.getByText('Alder Bay has upgraded to the NEW Bay Rec App')).toBeTruthy();
  }
  const openOutside = jest.spyOn(external, 'openExternal').mockResolvedValue(true);
  await press('Upgrade Now');
  expect(openOutside).toHaveBeenLastCalledWith('https://ios.test');
});

test("shows no welcome and no offer in a school's own app", async () => {
  open();
  await resume();
  expect(requests).toEqual([]);
  expect(screen.queryByText('Continue')).toBeNull();
});

test('requests the payment for a semester without ads, and opens its page', async () => {
  updateAppConfig({ IS_PREMIUM_APP: false, IS_APP_UNDER_REVIEW: false });
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  open();
  const get = jest.mocked(ApiService.get);
  get.mockImplementation((_path, _input, onSuccess) => onSuccess?.('https://pay.test'));
  await press('Remove Ads for $8');
  expect(get.mock.lastCall!.slice(0, 2)).toEqual(['/v3/me/payForAdFreeQVHero', { choice: 2 }]);
  const successNavObj = expect.objectContaining({ routeName: 'APP_ME_BECOME_HERO' });
  const payment = expect.objectContaining({ url: 'https://pay.test', successNavObj });
  expect(navigate).toHaveBeenCalledWith('APP_ME_MAKE_PAYMENT', payment);
});

test('tells the server that the member has completed the survey, which earns a week without ads', async () => {
  updateAppConfig({ IS_PREMIUM_APP: false, IS_APP_UNDER_REVIEW: false, POLLFISH_API_KEY: 'key' });
  const post = jest.spyOn(ApiService, 'post').mockImplementation(() => {});
  mountVendorPages(survey => survey.onUse());
  open();
  await press('Finish Survey To Get One Week Ad Free!');
  expect(post.mock.calls.map(([path]) => path)).toEqual(['/v3/me/finishAdFreeSurvey']);
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { updateAppConfig } from '@/core/AppConfig';
import { ApiService } from '@/core/api/ApiService';
import { LoginActionTypes, SessionActionTypes } from '@/core/session/actionTypes';
import { SessionValues } from '@/core/session/SessionValues';
import { StoreManager } from '@/core/store/StoreManager';
import { LoginDoneNotificationModalView } from './LoginDoneNotificationModalView';

const store = StoreManager.getStore();
const premiumAppInfo = { isAvailable: true, networkName: 'Alder Bay', appName: 'Bay Rec' };
const requests: string[] = [];

beforeEach(async () => {
  requests.length = 0;
  jest.spyOn(ApiService, 'get').mockImplementation((path, _input, onSuccess) => {
    requests.push(path);
    onSuccess?.({ premiumAppInfo: { ...premiumAppInfo } });
  });
  const data = { userId: 'm1', showAds: true, isAdFree: false, hideAdFreeFee: false, isAdminInAnyNetwork: false };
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
});

test("shows no welcome and no offer in a school's own app", async () => {
  open();
  await resume();
  expect(requests).toEqual([]);
  expect(screen.queryByText('Continue')).toBeNull();
});

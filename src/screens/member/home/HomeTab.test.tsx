import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { startSurvey } from '@/ads/adFreeSurvey';
import { updateAppConfig } from '@/core/AppConfig';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes, SessionActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { PollfishHelper } from '@/platform/surveys';
import { guest } from '@/testing/page';
import { HomeTab } from './HomeTab';
import { MemberHome } from './MemberHome';

jest.mock('./MemberHome', () => ({ MemberHome: jest.fn(() => null) }));
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

const store = StoreManager.getStore();
const resetToMainTab = jest.spyOn(NavigationService, 'resetToMainTab').mockImplementation(() => {});
let view: Record<string, unknown>;
const posted: string[] = [];

beforeEach(() => {
  resetToMainTab.mockClear();
  posted.length = 0;
  view = { networkId: 'n1', isUseNetworkWidgetEnabled: true };
  jest.spyOn(ApiService, 'post').mockImplementation((path, _input, onSuccess) => {
    posted.push(path);
    onSuccess?.(view);
  });
});
afterEach(() => updateAppConfig({ IS_PREMIUM_APP: true, IS_APP_UNDER_REVIEW: true }));

async function signIn() {
  const data = { userId: 'm1', showAds: true, isAdFree: false, hideAdFreeFee: false, isAdminInAnyNetwork: false };
  await act(async () => store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data }));
  render(
    <Provider store={store}>
      <HomeTab />
    </Provider>,
  );
}

test('opens a school with widgets after a sign-in', async () => {
  await signIn();
  expect(resetToMainTab).toHaveBeenCalledWith('APP_MAIN_NETWORK', { networkId: 'n1' });
});

test('stays on Home when the school has no widgets or was already opened, or an offer is due', async () => {
  view = { ...view, isUseNetworkWidgetEnabled: false };
  await signIn();
  view = { ...view, isUseNetworkWidgetEnabled: true };
  jest.spyOn(NavigationService, 'hasOpenedSchool').mockReturnValueOnce(true);
  await signIn();
  updateAppConfig({ IS_PREMIUM_APP: false, IS_APP_UNDER_REVIEW: false });
  await signIn();
  expect(resetToMainTab).not.toHaveBeenCalled();
});

test('keeps its school when new main tabs open', async () => {
  view = { id: 's7' };
  await signIn();
  await signIn();
  const requestedIds = jest
    .mocked(ApiService.post)
    .mock.calls.slice(-2)
    .map(([, input]) => (input as any).networkId);
  expect(requestedIds).toEqual(['', 's7']);
});

test('reports a completed survey once, even if several pages wait for it', async () => {
  await signIn();
  await signIn();
  posted.length = 0;
  await act(async () => PollfishHelper.raise('surveyCompleted'));
  expect(posted).toEqual(['/v3/me/finishAdFreeSurvey']);
});

test('reports a survey again instead of starting another one when the first report has failed', async () => {
  await signIn();
  jest.mocked(ApiService.post).mockImplementationOnce((path, _input, _onSuccess, onFailure) => {
    posted.push(path);
    onFailure?.({ code: 1, message: 'Out of order' });
  });
  posted.length = 0;
  await act(async () => PollfishHelper.raise('surveyCompleted'));
  await act(async () => startSurvey('screens.member.default', () => {}));
  expect(posted).toEqual(['/v3/me/finishAdFreeSurvey', '/v3/me/finishAdFreeSurvey']);
});

test('keeps a page above Home open when a guest’s session expires', async () => {
  jest.mocked(MemberHome).mockImplementation(jest.requireActual('./MemberHome').MemberHome);
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  const Tab = HomeTab as any;
  await act(async () => void store.dispatch(guest(1)));
  render(
    <Provider store={store}>
      <Tab navigation={{ isFocused: () => false, addListener: () => () => {} }} />
    </Provider>,
  );
  await act(async () => store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS, hasExpired: true, wasGuest: true }));
  expect(navigate).not.toHaveBeenCalledWith('reset', 'APP');
  screen.getByRole('button', { name: 'Login' });
});

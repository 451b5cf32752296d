import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { ClubScreen } from './ClubScreen';

// The drawer's animations need a native module.
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const store = StoreManager.getStore();
const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const viewModels: Record<string, object> = {
  info: { description: '' },
  'sports@teams': {
    teams: ['Lynx', 'Herons', 'Rockets'].map(teamName => ({
      teamId: `id of ${teamName}`,
      teamName,
      captainName: `Captain of ${teamName}`,
      sportType: 4,
    })),
  },
};
/** The tabs that were requested, and the error for the next requests. */
const requests: string[] = [];
let refusal: { code: number; message: string } | null;
const onNetworkViewSwitched = jest.fn();
let toast: jest.SpyInstance;

beforeEach(async () => {
  viewModels['sports@sports'] = { leagues: [] };
  requests.length = 0;
  refusal = null;
  onNetworkViewSwitched.mockReset();
  toast = jest.spyOn(ToastHelper, 'danger').mockReset();
  jest.spyOn(ApiService, 'post').mockImplementation(() => {});
  jest.spyOn(ApiService, 'get').mockImplementation((path, _input, onSuccess, onFailure) => {
    const view = path.split('/').at(-1)!;
    requests.push(view);
    if (refusal) onFailure?.(refusal);
    else onSuccess?.({ view, viewModel: viewModels[view], club: { name: 'Mark College' } });
  });
  await signIn('m1');
});

const signIn = (userId: string, publicViewable = 0) =>
  act(async () => store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId, publicViewable } }));
const open = () =>
  render(
    <Provider store={store}>
      <ClubScreen networkId="n1" shownAsComponent onNetworkViewSwitched={onNetworkViewSwitched} />
    </Provider>,
  );
const press = (name: string, role = 'tab') => act(async () => fireEvent.press(screen.getByRole(role as any, { name })));

test('keeps the tabs and the back button when the first load fails', async () => {
  refusal = { code: 5, message: 'Out of order' };
  open();
  expect(screen.getByText('Out of order')).toBeOnTheScreen();
  await press('Back', 'button');
  expect(onNetworkViewSwitched).toHaveBeenCalledWith(0);

  refusal = null;
  await press('Info');
  expect(screen.getByText('-No Data-')).toBeOnTheScreen();
  await press('Sports');
  expect(screen.getByText('No Sports!')).toBeOnTheScreen();
  expect(toast).not.toHaveBeenCalled();
});

test('requests each tab once, and returns to the sub-tab that was open', async () => {
  open();
  await press('Team View');
  await press('Info');
  const [path, input] = jest.mocked(ApiService.get).mock.lastCall!;
  expect([path, input]).toEqual(['/v3/views/mobile/club/default/info', { id: 'n1' }]);
  await press('Sports');
  expect(requests).toEqual(['sports@sports', 'sports@teams', 'info']);
  expect(screen.root).toHaveTextContent(/LynxCaptain of LynxHeronsCaptain of HeronsRocketsCaptain of Rockets/);

  fireEvent.press(screen.getByText('Rockets'));
  expect(navigate).toHaveBeenLastCalledWith('APP_TEAM', { id: 'id of Rockets' });
});

test('shows the sports and leagues of a season, and opens the chosen one', async () => {
  const league = { id: 'l1', name: 'Open', seasonDateStr: 'Sep 1', leagueStatus: 3, leagueStatusText: 'Join' };
  const sport = { key: 'fall s1', id: 's1', name: 'Soccer', logo: '', leagueList: [league] };
  const seasons = [{ key: 'fall', seasonName: 'Fall', year: 2026, seasonSportList: [sport] }];
  viewModels['sports@sports'] = { leagues: seasons };
  open();
  expect(screen.root).toHaveTextContent(/Mark College.*Fall 2026SoccerOpenSeason : Sep 1Join/);
  fireEvent.press(screen.getByText('Soccer'));
  expect(navigate).toHaveBeenLastCalledWith('APP_SPORT', { id: 's1' });
  fireEvent.press(screen.getByText('Open'));
  expect(navigate).toHaveBeenLastCalledWith('APP_LEAGUE', { id: 'l1' });
});

test('keeps the page when a refresh fails, and returns to the school when it has no clubs', async () => {
  open();
  const refresh = () => act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  refusal = { code: 5, message: 'Out of order' };
  await refresh();
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: 'Out of order' }));
  expect(screen.getByText('No Sports!')).toBeOnTheScreen();
  expect(screen.UNSAFE_getByType(RefreshControl).props.refreshing).toBe(false);

  toast.mockReset();
  refusal = { code: 700, message: 'No clubs' };
  await refresh();
  expect(onNetworkViewSwitched).toHaveBeenCalledWith(0);
  expect(toast).not.toHaveBeenCalled();
});

test('requests nothing for a guest of a school that is closed to guests', async () => {
  await signIn('guest');
  open();
  expect(requests).toEqual([]);
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { AppConfig, updateAppConfig } from '@/core/AppConfig';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes, SessionActionTypes } from '@/core/session/actionTypes';
import { chooseNetwork, switchNetwork } from '@/core/shownSchool';
import { refetchStalePages } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { schoolLeft } from '../shared/broadcasts';
import { NetworkScreen } from './NetworkScreen';

/** A home that shows its properties. A tap switches to the clubs, and a long press to the school's own page. */
const mockHome = (name: string) => (props: any) => (
  <Text onPress={() => props.onNetworkViewSwitched(3, 'class')} onLongPress={() => props.onNetworkViewSwitched(0)}>
    {[name, props.networkId, props.selectedTab].filter(Boolean).join(' ')}
  </Text>
);
jest.mock('./networkWidget/NetworkWidgetScreen', () => ({
  NetworkWidgetScreen: (props: any) => mockHome('grid')(props),
}));
jest.mock('./homes', () => ({ homeOf: (type: number) => mockHome(`home ${type}`) }));
jest.mock('../shared/member/MemberFrame', () => ({ MemberFrame: ({ children }: any) => children }));

const store = StoreManager.getStore();
const dispatch = (action: any) => act(async () => void store.dispatch(action));
const setting = AppConfig.PREMIUM_APP_SCHOOL_ID;
let loads: { id: string; reply: (view: object) => Promise<void>; refuse: (code: number) => Promise<void> }[];

beforeEach(async () => {
  loads = [];
  jest.spyOn(ApiService, 'get').mockImplementation(() => {});
  jest.spyOn(ApiService, 'post').mockImplementation((path, input: any, onSuccess, onFailure) => {
    expect(path).toBe('/v6/views/mobile/network/default');
    loads.push({
      id: input.entityId,
      reply: view => act(async () => onSuccess?.({ id: input.entityId || 'primary', ...view })),
      refuse: code => act(async () => onFailure?.({ code, message: 'Refused' } as any)),
    });
  });
  updateAppConfig({ IS_PREMIUM_APP: false });
  await dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } });
});
afterEach(() => updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: setting }));

const open = (navParams?: object) => {
  const page = (params?: object) => (
    <Provider store={store}>
      <NetworkScreen route={{ params: { navParams: params } }} />
    </Provider>
  );
  const { rerender } = render(page(navParams));
  return (params: object) => rerender(page(params));
};

test.each([
  ['shows a school’s widgets if they are on', undefined, true, 'grid'],
  ['shows the default home if the school’s widgets are off', undefined, false, 'home 0'],
  ['shows the given home even if the school’s widgets are on', 2, true, 'home 2'],
])('%s', async (_case, displayViewType, isUseNetworkWidgetEnabled, home) => {
  open({ networkId: 's1', displayViewType });
  await loads[0]!.reply({ isUseNetworkWidgetEnabled });
  expect(screen.getByText(`${home} s1`)).toBeOnTheScreen();
});

test('requests the school of the build or of the guest, or lets the server choose', async () => {
  open();
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open({ networkId: 's1' });
  updateAppConfig({ IS_PREMIUM_APP: false });
  const data = { userId: 'guest', networkId: 'g1', publicViewable: 1 };
  await dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data });
  open();
  expect(loads.map(({ id }) => id)).toEqual(['', 'own', 'g1']);
});

test("shows the last chosen school, not the build's own, when the main tabs are opened again", async () => {
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open();
  await loads[0]!.reply({});
  await dispatch(chooseNetwork('s2'));
  await loads[1]!.reply({});
  open();
  expect(loads.map(({ id }) => id)).toEqual(['own', 's2', 's2']);
});

test('loads nothing for a guest when the school is not open to guests', async () => {
  const data = { userId: 'guest', networkId: 'g1', publicViewable: 0 };
  await dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data });
  open();
  expect(loads).toEqual([]);
});

test('switches schools and homes, and ignores the choice of the visible one', async () => {
  const openAgain = open({ networkId: 's1' });
  await loads[0]!.reply({ isUseNetworkWidgetEnabled: true });

  // When a home switches to another home, it names no tab, and nothing is requested.
  fireEvent.press(screen.getByText('grid s1'));
  fireEvent.press(screen.getByText('home 3 s1 class'));
  expect(screen.getByText('home 3 s1')).toBeOnTheScreen();
  expect(loads).toHaveLength(1);

  await dispatch(switchNetwork('s2', 1));
  expect(screen.queryByText(/home/)).toBeNull();
  await loads[1]!.reply({});
  expect(screen.getByText(/home 1 s2/)).toBeOnTheScreen();
  await dispatch(switchNetwork('s2', 1));
  openAgain({ networkId: 's2', displayViewType: 1 });
  expect(loads).toHaveLength(2);

  // The list of schools names no home, so the school's own page opens, even if the school is visible already.
  await dispatch(chooseNetwork('s2'));
  await loads[2]!.reply({ isUseNetworkWidgetEnabled: true });
  expect(screen.getByText('grid s2')).toBeOnTheScreen();

  // A tab that a widget has opened is forgotten when the school changes.
  fireEvent.press(screen.getByText('grid s2'));
  await dispatch(switchNetwork('s1', 1));
  await loads[3]!.reply({});
  expect(screen.getByText('home 1 s1')).toBeOnTheScreen();
});

test('returns to the default home at once, and shows the grid of widgets if the school has turned it on', async () => {
  open({ networkId: 's1' });
  await loads[0]!.reply({ isUseNetworkWidgetEnabled: false });
  const returnFromClubs = async () => {
    fireEvent.press(screen.getByText(/^(home 0|grid) s1$/));
    await act(async () => void fireEvent(screen.getByText(/^home 3 s1/), 'longPress'));
  };
  await returnFromClubs();
  screen.getByText('home 0 s1');
  await loads[1]!.refuse(1);
  screen.getByText('home 0 s1');

  await returnFromClubs();
  await loads[2]!.reply({ isUseNetworkWidgetEnabled: true });
  screen.getByText('grid s1');
  await returnFromClubs();
  screen.getByText('grid s1');
  expect(loads.map(({ id }) => id)).toEqual(['s1', 's1', 's1']);
});

test('shows another school when the member has left the visible one', async () => {
  open({ networkId: 's1' });
  await loads[0]!.reply({});
  await dispatch(schoolLeft({ schoolId: 's2' }));
  expect(loads).toHaveLength(1);
  await dispatch(schoolLeft({ schoolId: 's1' }));
  await loads[1]!.reply({});
  expect(screen.getByText('home 0 primary')).toBeOnTheScreen();
});

test("lets the server choose a school when the member has left the build's own", async () => {
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open();
  await loads[0]!.reply({});
  await dispatch(schoolLeft({ schoolId: 'own' }));
  expect(loads.map(({ id }) => id)).toEqual(['own', '']);
});

test('reloads a school by itself only when its load has failed', async () => {
  const refetch = () => act(async () => refetchStalePages());
  open({ networkId: 's1' });
  await loads[0]!.refuse(1);
  await refetch();
  await loads[1]!.reply({});
  await refetch();
  expect(loads.map(({ id }) => id)).toEqual(['s1', 's1']);
});

test('loads again after a failed switch when the user chooses the same school or retries', async () => {
  open({ networkId: 's1' });
  await loads[0]!.reply({});
  await dispatch(switchNetwork('s2', 2));
  await loads[1]!.refuse(500);
  expect(screen.getByText('Refused')).toBeOnTheScreen();
  await dispatch(switchNetwork('s2', 2));
  await loads[2]!.refuse(500);
  fireEvent.press(screen.getByText('Try Again'));
  await loads[3]!.reply({});
  expect(loads.map(({ id }) => id)).toEqual(['s1', 's2', 's2', 's2']);
  expect(screen.getByText('home 2 s2')).toBeOnTheScreen();
});

test('opens the Discover tab when the member has no school', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  open();
  await loads[0]!.refuse(183);
  expect(navigate).toHaveBeenCalledWith('reset', 'APP_MAIN_HOME', { tab: 1 });
});

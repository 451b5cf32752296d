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

/** The homes show what they were given. A press switches to the clubs, a long press to the school's own page. */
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
  [undefined, true, 'grid'],
  [undefined, false, 'home 0'],
  [2, true, 'home 2'],
])(
  'view type %p of a school with widgets (%p) shows the %s',
  async (displayViewType, isUseNetworkWidgetEnabled, home) => {
    open({ networkId: 's1', displayViewType });
    await loads[0]!.reply({ isUseNetworkWidgetEnabled });
    expect(screen.getByText(`${home} s1`)).toBeOnTheScreen();
  },
);

test('asks for the build’s school, the guest’s, or leaves the choice to the server', async () => {
  open();
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open({ networkId: 's1' });
  updateAppConfig({ IS_PREMIUM_APP: false });
  const data = { userId: 'guest', networkId: 'g1', publicViewable: 1 };
  await dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data });
  open();
  expect(loads.map(({ id }) => id)).toEqual(['', 'own', 'g1']);
});

test("the school chosen last goes before the build's own where the tabs begin anew", async () => {
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open();
  await loads[0]!.reply({});
  await dispatch(chooseNetwork('s2'));
  await loads[1]!.reply({});
  open();
  expect(loads.map(({ id }) => id)).toEqual(['own', 's2', 's2']);
});

test('a guest loads nothing of a school that is not open to guests', async () => {
  const data = { userId: 'guest', networkId: 'g1', publicViewable: 0 };
  await dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data });
  open();
  expect(loads).toEqual([]);
});

test('switches schools and homes, and ignores the choice of what is shown already', async () => {
  const openAgain = open({ networkId: 's1' });
  await loads[0]!.reply({ isUseNetworkWidgetEnabled: true });

  // a home that switches passes no tab on; no request follows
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

  // the list of schools names no home: the school shows its own page, also where it is shown already
  await dispatch(chooseNetwork('s2'));
  await loads[2]!.reply({ isUseNetworkWidgetEnabled: true });
  expect(screen.getByText('grid s2')).toBeOnTheScreen();

  // the tab that a widget opened is that school's alone
  fireEvent.press(screen.getByText('grid s2'));
  await dispatch(switchNetwork('s1', 1));
  await loads[3]!.reply({});
  expect(screen.getByText('home 1 s1')).toBeOnTheScreen();
});

test('finds the widget page that the school has switched on since', async () => {
  open({ networkId: 's1' });
  await loads[0]!.reply({ isUseNetworkWidgetEnabled: false });
  const goBack = (home: string) => act(async () => void fireEvent(screen.getByText(home), 'longPress'));
  await goBack('home 0 s1');
  await loads[1]!.reply({ isUseNetworkWidgetEnabled: true });
  fireEvent.press(screen.getByText('grid s1'));
  await goBack('home 3 s1 class');
  screen.getByText('grid s1');
  expect(loads.map(({ id }) => id)).toEqual(['s1', 's1']);
});

test('shows the next school once the member has left the one that was shown', async () => {
  open({ networkId: 's1' });
  await loads[0]!.reply({});
  await dispatch(schoolLeft({ schoolId: 's2' }));
  expect(loads).toHaveLength(1);
  await dispatch(schoolLeft({ schoolId: 's1' }));
  await loads[1]!.reply({});
  expect(screen.getByText('home 0 primary')).toBeOnTheScreen();
});

test("leaves the choice to the server once the member has left the build's own school", async () => {
  updateAppConfig({ IS_PREMIUM_APP: true, PREMIUM_APP_SCHOOL_ID: 'own' });
  open();
  await loads[0]!.reply({});
  await dispatch(schoolLeft({ schoolId: 'own' }));
  expect(loads.map(({ id }) => id)).toEqual(['own', '']);
});

test('asks again by itself for a school that has failed to load, and for no other', async () => {
  const renew = () => act(async () => refetchStalePages());
  open({ networkId: 's1' });
  await loads[0]!.refuse(1);
  await renew();
  await loads[1]!.reply({});
  await renew();
  expect(loads.map(({ id }) => id)).toEqual(['s1', 's1']);
});

test('after a failed switch the same choice and the retry load again', async () => {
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

test('leads a member without a school to where schools are found', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateByAction').mockImplementation(() => {});
  open();
  await loads[0]!.refuse(183);
  expect(navigate).toHaveBeenCalledWith('reset', 'APP_MAIN_HOME', { tab: 1 });
});

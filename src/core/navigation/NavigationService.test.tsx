import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { StoreManager } from '@/core/store/StoreManager';
import { SessionActions } from '../session/actions';
import { NavigationAction, NavigationService, navigationRef, TAB_ROUTES } from './NavigationService';
import { Routes } from './Routes';

const { app } = Routes;
const { BACK, PUSH, RESET } = NavigationAction;
const { navigateToPage, navigateByAction, refreshCurrentPageWithParam } = NavigationService;

const Stack = createNativeStackNavigator();
const Tab = createBottomTabNavigator();
const Nothing = () => null;
const Tabs = () => (
  <Tab.Navigator backBehavior="none">
    {TAB_ROUTES.map(name => (
      <Tab.Screen key={name} name={name} component={Nothing} />
    ))}
  </Tab.Navigator>
);

const actAsync = (step: () => void) => act(async () => step());
const stack = () => navigationRef.getRootState()?.routes.map(({ name }) => name);
const shown = () => {
  const { name, params } = navigationRef.getCurrentRoute() as any;
  return [name, params?.navParams];
};

beforeEach(async () => {
  render(
    <NavigationContainer ref={navigationRef} onUnhandledAction={() => {}}>
      <Stack.Navigator>
        {[app.splash, app.login, app.game.self, app.team.self, app.admin.self].map(name => (
          <Stack.Screen key={name} name={name} component={Nothing} />
        ))}
        <Stack.Screen name={app.main.self} component={Tabs} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await actAsync(() => {});
});

test('opens a school with widgets only at the first reset to the main tabs', async () => {
  StoreManager.getStore().dispatch(SessionActions.valuesChanged({ isPrimaryNetworkWidgetEnabled: true }));
  await actAsync(() => navigateByAction(RESET, app.main.self, { networkId: 'n' }));
  expect([stack(), shown()]).toEqual([[app.main.self], [app.main.network.self, { networkId: 'n' }]]);
  await actAsync(() => navigateByAction(RESET, app.main.self, { networkId: 'n' }));
  expect(shown()).toEqual([app.main.home, undefined]);
});

test('returns to an open page with the new parameters, unless the page is pushed', async () => {
  await actAsync(() => navigateToPage(app.game, { gameId: 1, gameType: 0 }));
  await actAsync(() => navigateToPage(app.team, { id: 'a' }));
  await actAsync(() => navigateToPage(app.game.self, { gameId: 2, gameType: 0 }));
  expect([stack(), shown()]).toEqual([
    [app.splash, app.game.self],
    [app.game.self, { gameId: 2, gameType: 0 }],
  ]);
  await actAsync(() => navigateByAction(PUSH, app.game.self, { gameId: 3, gameType: 0 }));
  expect(stack()).toEqual([app.splash, app.game.self, app.game.self]);
  await actAsync(() => navigateByAction(BACK));
  expect(shown()).toEqual([app.game.self, { gameId: 2, gameType: 0 }]);
});

test('replaces a page together with the pages above it', async () => {
  await actAsync(() => navigateToPage(app.login));
  const form = navigationRef.getCurrentRoute()!.key;
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => NavigationService.replacePage(form, app.team.self, { id: 'a' }));
  expect([stack(), shown()]).toEqual([
    [app.splash, app.team.self],
    [app.team.self, { id: 'a' }],
  ]);
});

test('closes a covered page and the pages between it and its home', async () => {
  await actAsync(() => navigateToPage(app.team, { id: 'a' }));
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => navigateByAction(PUSH, app.login));
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => NavigationService.closeBelow(app.login, app.team));
  expect(stack()).toEqual([app.splash, app.team.self, app.game.self]);
  await actAsync(() => NavigationService.closeBelow(app.team));
  expect(stack()).toEqual([app.splash, app.game.self]);
});

test('selects a main tab and closes the pages above it, if the main tabs are open', async () => {
  await actAsync(() => navigateToPage(app.me.self));
  expect(stack()).toEqual([app.splash]);
  await actAsync(() => navigateByAction(RESET, app.main.self));
  await actAsync(() => navigateToPage(app.league.self, { id: 'l' }));
  await actAsync(() => navigateToPage(app.me.self, { needReset: true }));
  expect([stack(), shown()]).toEqual([[app.main.self], [app.me.self, { needReset: true }]]);
  await actAsync(() => navigateToPage(app.login));
  await actAsync(NavigationService.reopenMainTabs);
  expect([stack(), shown()]).toEqual([[app.main.self], [app.me.self, undefined]]);
});

test.each([
  ['an administrator', true, app.admin.self],
  ['a member', false, app.main.self],
])('opens the start page of %s if there are no main tabs to reopen', async (_who, superAdmin, start) => {
  StoreManager.getStore().dispatch(SessionActions.valuesChanged({ superAdmin }));
  await actAsync(NavigationService.reopenMainTabs);
  expect(stack()).toEqual([start]);
});

test('opens the sign-in page for the root route, and a team page only when `setTeamPageGate` allows it', async () => {
  await actAsync(() => navigateToPage(app.self));
  expect(stack()).toEqual([app.splash, app.login]);
  let open = () => {};
  NavigationService.setTeamPageGate(next => {
    open = next;
  });
  await actAsync(() => navigateToPage(app.team.self, { id: 'a' }));
  expect(shown()[0]).toBe(app.login);
  await actAsync(() => open());
  expect(shown()).toEqual([app.team.self, { id: 'a' }]);
});

test('keeps the parameters of the visible page when it gets new data', async () => {
  await actAsync(() => navigateToPage(app.game.self, { gameId: 1, gameType: 0 }));
  await actAsync(() => refreshCurrentPageWithParam({ callUpParam: 'link' }));
  const props = { route: navigationRef.getCurrentRoute() };
  expect(NavigationService.getNavParams(props)).toEqual({ gameId: 1, gameType: 0 });
  expect(NavigationService.getRefreshParams(props)).toEqual({ callUpParam: 'link' });
});

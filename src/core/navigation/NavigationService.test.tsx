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
        {[app.splash, app.login, app.game.self, app.team.self].map(name => (
          <Stack.Screen key={name} name={name} component={Nothing} />
        ))}
        <Stack.Screen name={app.main.self} component={Tabs} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await actAsync(() => {});
});

test('only the first arrival at the main tabs opens the school that shows its widgets', async () => {
  StoreManager.getStore().dispatch(SessionActions.valuesChanged({ isPrimaryNetworkWidgetEnabled: true }));
  await actAsync(() => navigateByAction(RESET, app.main.self, { networkId: 'n' }));
  expect([stack(), shown()]).toEqual([[app.main.self], [app.main.network.self, { networkId: 'n' }]]);
  await actAsync(() => navigateByAction(RESET, app.main.self, { networkId: 'n' }));
  expect(shown()).toEqual([app.main.home, undefined]);
});

test('a page that is open already is returned to with the new parameters; a push opens a second one', async () => {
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

test('a page that has done its work makes way for the next one, whatever lies over it by then', async () => {
  await actAsync(() => navigateToPage(app.login));
  const form = navigationRef.getCurrentRoute()!.key;
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => NavigationService.replacePage(form, app.team.self, { id: 'a' }));
  expect([stack(), shown()]).toEqual([
    [app.splash, app.team.self],
    [app.team.self, { id: 'a' }],
  ]);
});

test('a page that is done with closes under the next one, with the way there from where it began', async () => {
  await actAsync(() => navigateToPage(app.team, { id: 'a' }));
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => navigateByAction(PUSH, app.login));
  await actAsync(() => navigateByAction(PUSH, app.game.self));
  await actAsync(() => NavigationService.closeBelow(app.login, app.team));
  expect(stack()).toEqual([app.splash, app.team.self, app.game.self]);
  await actAsync(() => NavigationService.closeBelow(app.team));
  expect(stack()).toEqual([app.splash, app.game.self]);
});

test('a tab closes the pages above it, and is nowhere to go without the main tabs', async () => {
  await actAsync(() => navigateToPage(app.me.self));
  expect(stack()).toEqual([app.splash]);
  await actAsync(() => navigateByAction(RESET, app.main.self));
  await actAsync(() => navigateToPage(app.league.self, { id: 'l' }));
  await actAsync(() => navigateToPage(app.me.self, { needReset: true }));
  expect([stack(), shown()]).toEqual([[app.main.self], [app.me.self, { needReset: true }]]);
  await actAsync(() => navigateToPage(app.login));
  await actAsync(NavigationService.renewMainTabs);
  expect([stack(), shown()]).toEqual([[app.main.self], [app.me.self, undefined]]);
});

test('the root stands for the sign-in, and a team waits for its gate', async () => {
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

test('new data for the page that is shown leaves what it was opened with', async () => {
  await actAsync(() => navigateToPage(app.game.self, { gameId: 1, gameType: 0 }));
  await actAsync(() => refreshCurrentPageWithParam({ callUpParam: 'link' }));
  const props = { route: navigationRef.getCurrentRoute() };
  expect(NavigationService.getNavParams(props)).toEqual({ gameId: 1, gameType: 0 });
  expect(NavigationService.getRefreshParams(props)).toEqual({ callUpParam: 'link' });
});

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, screen } from '@testing-library/react-native';
import { ApiService } from '@/core/api/ApiService';
import { Logger } from '@/core/Logger';
import { NavigationAction, NavigationService, navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { BaseScreen } from '@/core/screens/BaseScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice, query, type ServiceCall } from '@/core/store/slice';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { Text } from '@/ui/kit';
import { pageLayout } from './pageLayout';

const { app } = Routes;
const loadTeam: ServiceCall<[id: string], { name: { first: string } }> = (id, ...answer) =>
  ApiService.get('team', { id }, ...answer);
const team = defineSlice('team', emptySlice<{ name: { first: string } }>(), {
  load: query(loadTeam, {
    done: (state, { data }) => ({ ...state, viewModel: data }),
  }),
});
const Team = connectScreen(
  team,
  class extends BaseScreen<typeof team> {
    routeName = app.team.self;
    componentDidMount() {
      super.componentDidMount();
      this.dispatch(team.actions.loadAsync(this.navParams.id));
    }
    render() {
      const { viewModel } = this.props.localState;
      return viewModel && <Text>{viewModel.name.first}</Text>;
    }
  },
);

const Stack = createNativeStackNavigator();
const Start = () => <Text>start</Text>;
const report = jest.spyOn(Logger, 'throw').mockImplementation(() => {});
const actAsync = (step: () => void) => act(async () => step());

beforeEach(async () => {
  // React logs the errors too.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await openPage(
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator screenLayout={pageLayout} screenOptions={{ headerShown: false }}>
        <Stack.Screen name={app.main.self} component={Start} />
        <Stack.Screen name={app.team.self} component={Team} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
});

test('reports a page that fails to render, and opens it again on request', async () => {
  await actAsync(() => NavigationService.navigateToPage(app.team.self, { id: 't1' }));
  await lastCall('team').succeed({});
  expect(report).toHaveBeenCalledTimes(1);
  await press('Try Again');
  await lastCall('team').succeed({ name: { first: 'Falcons' } });
  expect(screen.getByText('Falcons')).toBeTruthy();

  await actAsync(() => NavigationService.navigateToPage(app.team.self, { id: 't2' }));
  await lastCall('team').succeed({});
  await actAsync(() => NavigationService.navigateToPage(app.team.self, { id: 't3' }));
  await lastCall('team').succeed({ name: { first: 'Lynx' } });
  expect(screen.getByText('Lynx')).toBeTruthy();
  expect(calls.map(({ input }) => input.id)).toEqual(['t1', 't1', 't2', 't3']);
});

test.each([
  ['was opened over another page', () => NavigationService.navigateToPage(app.team.self, { id: 't1' })],
  ['has replaced all other pages', () => NavigationService.navigateByAction(NavigationAction.RESET, app.team.self)],
])('leads back to the main tabs from a failed page that %s', async (_case, open) => {
  await actAsync(open);
  await lastCall('team').succeed({});
  await press('Back');
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([app.main.self]);
});

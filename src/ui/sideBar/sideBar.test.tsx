import { screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SWITCH_NETWORK } from '@/core/shownSchool';
import { invalidatePages } from '@/core/store/autoRefetch';
import { afterAction } from '@/core/store/StoreManager';
import { CoveredPage, calls, cover, lastCall, openPage, press, uncover } from '@/testing/page';
import { LeftSideBar, type SourceScreen } from './LeftSideBar';

const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
const switches: unknown[] = [];
afterAction(({ type, networkId, displayViewType }) => {
  if (type === SWITCH_NETWORK) switches.push([networkId, displayViewType]);
});
const closeDrawer = jest.fn();
const openFrom = (sourceScreen: SourceScreen) =>
  openPage(<LeftSideBar sourceScreen={sourceScreen} onCloseDrawer={closeDrawer} />);

beforeEach(() => {
  jest.clearAllMocks();
  switches.length = 0;
});

test('shows the schools and teams when the user retries after a failed load', async () => {
  await openFrom('home');
  await lastCall('leftsidebar').fail(1);
  await press('Try Again');
  expect(calls.filter(({ path }) => path.includes('leftsidebar'))).toHaveLength(2);
  await lastCall('leftsidebar').succeed({
    joinedNetowrks: [{ id: 'n1', name: 'North', intramuralName: 'Intramurals' }],
    joinedNetworksCount: 4,
    activeTeams: [{ teamId: 't1', teamName: 'Falcons', sportName: 'Soccer' }],
    activeTeamsCount: 3,
  });
  expect(screen.queryByText('Try Again')).toBeNull();
  expect(screen.getAllByText('More')).toHaveLength(1);
});

test.each([
  ['home', undefined],
  ['me', 'APP_MAIN_HOME'],
] as const)('closes the drawer when "Home" is tapped on the page "%s"', async (host, route) => {
  await openFrom(host);
  await press('Home');
  expect(closeDrawer).toHaveBeenCalled();
  expect(navigate.mock.calls).toEqual(route ? [[route]] : []);
});

test.each([
  ['club', undefined],
  ['home', { networkId: 'n1', displayViewType: 3 }],
] as const)('switches to the chosen school when the drawer was opened on the page "%s"', async (host, params) => {
  await openFrom(host);
  await lastCall('leftsidebar').succeed({
    joinedNetowrks: [{ id: 'n1', name: 'North', clubEnabled: true, clubName: 'Clubs' }],
  });
  await press('Clubs');
  expect(switches).toEqual([['n1', 3]]);
  expect(navigate.mock.calls).toEqual(params ? [['APP_MAIN_NETWORK', params]] : []);
});

test('loads again after something was saved, but not because time has passed', async () => {
  await openPage(
    <CoveredPage>
      <LeftSideBar sourceScreen="home" onCloseDrawer={closeDrawer} />
    </CoveredPage>,
  );
  await lastCall('leftsidebar').succeed({});
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  await uncover();
  expect(calls).toHaveLength(1);
  await cover();
  invalidatePages();
  await uncover();
  expect(calls).toHaveLength(2);
  now.mockRestore();
});

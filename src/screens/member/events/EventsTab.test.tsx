import { act, fireEvent, render, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { invalidatePages, refetchOnResume } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { isoDay } from '@/core/utils/dates';
import { EventsTab } from './EventsTab';

// The drawer's animations need a native module.
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

jest.mock('@/ui/components/dates/MonthCalendar', () => ({
  MonthCalendar: ({ onMonthChange }: any) => {
    const { Text } = jest.requireActual('react-native');
    return <Text onPress={() => onMonthChange('2020-02-01')}>another month</Text>;
  },
}));

const store = StoreManager.getStore();
const today = dayjs();
const session = { appId: 'c5', subject: 'Yoga', startTime: '7:00 AM', status: 2, registerStatus: 1 };
const team = { teamId: 't1', teamName: 'Otters', leagueName: 'Open', sportName: 'Soccer', schoolName: 'Lake College' };
const networks = [{ id: 'n1', name: 'Mark College' }];
let vm = { networks, teams: [team] };
let error: { code: number; message: string } | null = null;
const ranges: [string, string][] = [];
/** The member, and the school or team, whose events were requested last. */
let requested: object;

beforeEach(async () => {
  ranges.length = 0;
  jest.spyOn(ApiService, 'post').mockImplementation((_path, _input, onSuccess) => onSuccess?.({ vm }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, { start, end, ...owner }: any, onSuccess, onFailure) => {
    ranges.push([start, end]);
    requested = owner;
    if (error) return onFailure?.(error);
    const day = today.format('YYYY-MM-DD');
    const includesToday = isoDay(start) <= day && day <= isoDay(end);
    onSuccess?.(includesToday ? [{ ...session, startShortDate: today.format('M/D/YYYY') }] : []);
  });
  await act(async () => store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: 'm1' } }));
});
const press = (text: string | RegExp) => act(async () => fireEvent.press(screen.getByText(text)));
/** The day in the week strip. Its name also says if it has events. */
const dayButton = (day: dayjs.Dayjs) => screen.getByLabelText(new RegExp(`^${day.format('dddd, MMMM D')}\\b`));
const open = () =>
  render(
    <Provider store={store}>
      <EventsTab />
    </Provider>,
  );

test("shows the day's events again when the month dialog closes without a choice", async () => {
  open();
  expect(screen.getByText('Yoga')).toBeTruthy();
  expect(screen.getByText('Registered')).toBeTruthy();
  await press(new RegExp(today.format('MMMM')));
  await press('another month');
  expect(screen.queryByText('Yoga')).toBeNull();
  await act(async () => fireEvent(screen.getByTestId('dialogBackdrop'), 'responderRelease'));
  expect(screen.getByText('Yoga')).toBeTruthy();
});

test('shows an event that is listed twice only on its own day', async () => {
  const row = { ...session, startShortDate: today.format('M/D/YYYY') };
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.([row, row, boxing]));
  // Another day of the same week, which begins on a Monday.
  const other = today.add(today.day() === 1 ? 1 : -1, 'day');
  const boxing = { ...row, appId: 'c6', subject: 'Boxing', startShortDate: other.format('M/D/YYYY') };
  open();
  expect(screen.getAllByText('Yoga')).toHaveLength(2);
  await act(async () => fireEvent.press(dayButton(other)));
  // A row that React has lost track of is only found in the rendered output.
  expect(JSON.stringify(screen.toJSON())).toMatch(/^(?!.*Yoga).*Boxing/);
});

test('shows the result and the state of each event, and opens the right page for each tap', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const game = { team1Name: 'Otters', team1Result: '2', team2Name: 'Bees', team2Result: '5', startTime: '6:00 PM' };
  const lesson = { subject: 'Judo', startTime: '8:00 AM', schoolId: 'n1', viewLink: '/spa/fitness/session/21' };
  const court = { subject: 'Court', viewLink: '/spa/reservation/session/26' };
  // `appId` begins with the kind of the event, for example "r" for regular games and "o" for playoff games.
  const rows = [
    ...[0, 1, 2, 3].map(status => ({ ...game, appId: `r1${status}`, status })),
    { ...game, appId: 'o10', team1Name: 'Owls', team1Result: '-', team2Result: '-', status: 0 },
    { appId: 'e14', subject: 'Regatta', startTime: '9:00 AM', status: 1, leagueId: 'l1' },
    ...[0, 1, 2, 3, 4].map(status => ({ ...lesson, appId: `c2${status}`, status, registerStatus: 0 })),
    { ...lesson, ...court, appId: 'c26', status: 2, registerStatus: 1 },
  ].map(row => ({ ...row, startShortDate: today.format('M/D/YYYY') }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(rows));
  open();
  expect(screen.root).toHaveTextContent(
    /Regular GamesOtters2Bees56:00 PMNo Result.*PMIn Progress.*PMFinal.*PMCancelled/,
  );
  expect(screen.root).toHaveTextContent(/Playoff GamesOwls-Bees-6:00 PMNo ResultSport EventRegatta9:00 AMFullFitness/);
  expect(screen.root).toHaveTextContent(/AMUpcoming.*AMOpen.*AMWaitlist.*AMFull.*AMClosed.*Court8:00 AMRegistered$/);
  const pages: [text: string, page: string, parameters: object][] = [
    ['Otters', 'APP_GAME', { gameId: '13', gameType: 0 }],
    ['Owls', 'APP_GAME', { gameId: '10', gameType: 1 }],
    ['Regatta', 'APP_LEAGUE_SPORT_EVENT', { id: '14', leagueId: 'l1' }],
    ['Judo', 'APP_FITNESS_SESSION', { networkId: 'n1', sessionId: '24' }],
    ['Court', 'APP_RESERVATION_SESSION', { networkId: 'n1', sessionId: '26' }],
  ];
  for (const [text, page, parameters] of pages) {
    await act(async () => fireEvent.press(screen.getAllByText(text).at(-1)!));
    expect(navigate).toHaveBeenLastCalledWith(page, parameters);
  }
  navigate.mockRestore();
});

test('shows the new day when the user returns tomorrow, but keeps a day that was chosen', async () => {
  open();
  const resumeAfterDays = async (days: number) => {
    const now = today.add(days, 'day').toDate();
    jest.useFakeTimers({ now, doNotFake: ['setTimeout', 'setImmediate', 'queueMicrotask'] });
    await act(async () => refetchOnResume(0));
    jest.useRealTimers();
  };
  const tomorrow = today.add(1, 'day');
  await resumeAfterDays(1);
  expect(dayButton(tomorrow).props.accessibilityState.selected).toBe(true);
  expect(screen.queryByText('Yoga')).toBeNull();

  // Another day of the same week, which begins on a Monday.
  const chosen = tomorrow.add(tomorrow.day() === 1 ? 1 : -1, 'day');
  await act(async () => fireEvent.press(dayButton(chosen)));
  await resumeAfterDays(2);
  expect(dayButton(chosen).props.accessibilityState.selected).toBe(true);
});

test('shows an error, and loads the same days again after a tap', async () => {
  error = { code: 1, message: 'Out of order' };
  open();
  expect(screen.getByText('Out of order')).toBeTruthy();
  error = null;
  await press('Try Again');
  expect(screen.getByText('Yoga')).toBeTruthy();
  expect(ranges[1]).toEqual(ranges[0]);
});

test('does not claim "No games" for a day that failed to load, and loads it when a team is chosen', async () => {
  open();
  error = { code: 1, message: 'Out of order' };
  for (let week = 1; week <= 6; week++) {
    await act(async () => fireEvent.press(screen.getAllByLabelText(/ – /).at(-1)!));
  }
  await act(async () => fireEvent.press(dayButton(today.add(6, 'week'))));
  expect(screen.queryByText('Yoga')).toBeNull();
  expect(screen.queryByText('No games')).toBeNull();
  error = null;
  await press('View All');
  await press('Otters');
  expect(screen.getByText('No games')).toBeTruthy();
});

test('updates the name of the chosen team, and shows all events after the member has left it', async () => {
  const refetchTeams = (...teams: typeof vm.teams) => {
    vm = { networks, teams };
    return act(async () => invalidatePages());
  };
  open();
  await press('View All');
  expect(screen.root).toHaveTextContent(/^View AllView AllMark CollegeNetworkOttersOpen\/Soccer\/Lake College/);
  await press('Mark College');
  expect(requested).toEqual({ memberId: 'm1', entityType: 'school', entityId: 'n1' });
  await press('Mark College');
  await press('Otters');
  await refetchTeams({ ...team, teamName: 'Beavers' });
  screen.getByText('Beavers');
  expect(requested).toEqual({ memberId: 'm1', entityType: 'team', entityId: 't1' });
  await refetchTeams({ ...team, teamId: 't2', teamName: 'Owls' });
  screen.getByText('View All');
  expect(requested).toEqual({ memberId: 'm1', entityType: '', entityId: '' });
});

import { act, fireEvent, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { RefreshControl } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { invalidatePages, refetchOnResume } from '@/core/store/autoRefetch';
import { ToastHelper } from '@/core/ToastHelper';
import { calls, letTimePass, openPage, painted } from '@/testing/page';
import { MonthCalendar } from '@/ui/components/dates/MonthCalendar';
import { PagedList } from '@/ui/components/lists/PagedList';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { HorizontalCalendar } from '@/ui/components/week/HorizontalCalendar';
import { FitnessHome } from '../fitness';
import { ReservationHome } from '../reservation';

// The drawer's animations need a native module.
jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));

const today = dayjs();
const dayAfter = (days: number) => today.add(days, 'day');
const days = (...after: number[]) => after.map(count => dayAfter(count).format('YYYY-MM-DD'));
const sessionOn = (days: number, sessionName: string) => ({
  startDate: dayAfter(days).format('MM/DD/YYYY'),
  sessionsList: [
    {
      id: sessionName,
      networkId: 'n1',
      sessionName,
      where: 'Hall',
      startTime: '7:00',
      startTimeAbbr: 'AM',
      statusCode: 1,
    },
  ],
});
const first = {
  view: 'schedule',
  viewModel: {
    scheduledSessionsList: [sessionOn(0, 'Yoga'), sessionOn(1, 'Boxing')],
    fitnessClassList: [{ id: 7, name: 'Yoga' }],
  },
  fitness: { id: 'n1', networkName: 'Mark College' },
  showSwitchNetwork: true,
};

const called = (part: string) => calls.filter(({ path }) => path.includes(part));
const onNetworkViewSwitched = jest.fn();
const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});

afterEach(() => void jest.useRealTimers());
beforeEach(() => {
  onNetworkViewSwitched.mockReset();
  return openPage(<FitnessHome networkId="n1" shownAsComponent onNetworkViewSwitched={onNetworkViewSwitched} />);
});
const openReservations = () => {
  screen.unmount();
  return openPage(<ReservationHome networkId="n1" shownAsComponent onNetworkViewSwitched={onNetworkViewSwitched} />);
};
const press = (target: any) => act(async () => fireEvent.press(target));
const choose = async (picker: string, option: string) => {
  await press(screen.getByRole('combobox', { name: picker }));
  await press(screen.getByRole('option', { name: option }));
};

test('shows the sessions of a day or a range, and ignores replies to earlier searches', async () => {
  screen.getByRole('button', { name: 'Back' });
  expect(called('default/schedule')[0]!.input).toEqual({ id: 'n1', pageIndex: 1, pageSize: 10 });
  await called('default/schedule')[0]!.succeed(first);
  expect(screen.getByText('Yoga')).toBeOnTheScreen();
  expect(screen.queryByText('Boxing')).toBeNull();
  for (const name of ['Menu', 'My Networks']) screen.getByRole('button', { name });
  expect(screen.root).toHaveTextContent(new RegExp(`^Mark College.*${today.format('MM/DD/YYYY')}YogaHall$`));
  await press(screen.getByText('Yoga'));
  expect(navigate).toHaveBeenLastCalledWith('APP_FITNESS_SESSION', { networkId: 'n1', sessionId: 'Yoga' });

  await choose('Date', 'Date Range');
  const [search] = called('searchscheduledsessions');
  const [startDate, endDate] = days(0, 7);
  expect(search!.input).toMatchObject({ schoolId: 'n1', chooseDateType: 1, classId: '', startDate, endDate });
  expect(Object.keys(search!.input)).toHaveLength(12);
  await choose('All Classes', 'Yoga');
  await called('searchscheduledsessions')[1]!.succeed([sessionOn(2, 'Late Yoga')]);
  await search!.succeed([sessionOn(2, 'Overtaken')]);
  expect(screen.root).toHaveTextContent(new RegExp(`${dayAfter(2).format('MM/DD/YYYY')}Late YogaHall$`));

  await choose('Yoga', 'All Classes');
  await called('searchscheduledsessions')[2]!.fail(5);
  expect(screen.getByText('Refused')).toBeOnTheScreen();
  expect(screen.queryByText('Late Yoga')).toBeNull();
  await press(screen.getByRole('button', { name: 'Try Again' }));
  expect(called('searchscheduledsessions')[3]!.input).toEqual(called('searchscheduledsessions')[2]!.input);
});

test('searches for the sessions between the two days that the user chooses', async () => {
  await called('default/schedule')[0]!.succeed(first);
  await choose('Date', 'Date Range');
  const lastRange = () => {
    const { startDate, endDate } = called('searchscheduledsessions').at(-1)!.input;
    return [startDate, endDate];
  };
  const chosen = ['2027-03-03', '2027-04-05'];
  const months = ['2027-03-01', '2027-04-01'];
  for (const [index, name] of ['Choose Start Date', 'Choose End Date'].entries()) {
    await press(screen.getByLabelText(name));
    const { selected, onSelect, onMonthChange } = screen.UNSAFE_getByType(MonthCalendar).props;
    expect(selected).toBe(days(0, 7)[index]);
    await act(async () => onMonthChange!(months[index]!));
    await act(async () => onSelect!(chosen[index]!));
  }
  expect(lastRange()).toEqual(chosen);
  expect(screen.root).toHaveTextContent(/2027-03-03-2027-04-05/);
  // The marked days of both months belonged to the former class.
  await choose('All Classes', 'Yoga');
  const marks = called('monthcalendarindicators').slice(-2);
  expect(marks.map(({ input }) => [input.date, input.classIDs])).toEqual(months.map(month => [month, 7]));
  await choose('Date Range', 'Date');
  expect(lastRange()).toEqual(days(-7, 7));
});

test("shows the new day's sessions when the user returns after midnight, but keeps a date range", async () => {
  await called('default/schedule')[0]!.succeed(first);
  const resumeAfterDays = async (days: number) => {
    jest.useFakeTimers({ now: dayAfter(days).toDate(), doNotFake: ['setTimeout', 'setImmediate', 'queueMicrotask'] });
    await act(async () => refetchOnResume(0));
    jest.useRealTimers();
    const search = called('searchscheduledsessions').at(-1)!;
    await search.succeed([sessionOn(1, 'Boxing')]);
    return search.input.currentDay;
  };
  const tomorrow = dayAfter(1).format('YYYY-MM-DD');
  expect(await resumeAfterDays(1)).toBe(tomorrow);
  expect(called('searchscheduledsessions')[0]!.input).toMatchObject({ startDate: tomorrow, endDate: tomorrow });
  expect(screen.getByText('Boxing')).toBeOnTheScreen();
  await choose('Date', 'Date Range');
  expect(await resumeAfterDays(2)).toBe(tomorrow);
});

test("opens the school's page when it has no classes, and can retry after other errors", async () => {
  await called('default/schedule')[0]!.fail(5, { message: 'Out of order' });
  await press(screen.getByRole('button', { name: 'Try Again' }));
  await called('default/schedule')[1]!.fail(600, { message: 'No classes' });
  expect(onNetworkViewSwitched).toHaveBeenCalledWith(0);
});

test("opens the school's page when the school turns off its classes while they are visible", async () => {
  await called('default/schedule')[0]!.succeed(first);
  await choose('Date', 'Date Range');
  await called('searchscheduledsessions')[0]!.fail(600);
  expect(onNetworkViewSwitched).toHaveBeenCalledWith(0);
});

test('refreshes the classes and the days with sessions, and keeps the filter and its results', async () => {
  const schedule = (fitnessClassList: object[], ...marked: number[]) => ({
    ...first,
    viewModel: { ...first.viewModel, fitnessClassList, startCalendarIndicators: days(...marked) },
  });
  const yoga = { id: 7, name: 'Yoga' };
  const strip = () => screen.UNSAFE_getByType(HorizontalCalendar).props;
  const markedDays = () => Object.keys(strip().markedDates!);
  const pull = async (found: string, reply: object) => {
    await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
    await called('searchscheduledsessions')
      .at(-1)!
      .succeed([sessionOn(0, found)]);
    await called('default/schedule').at(-1)!.succeed(reply);
    expect(screen.getByText(found)).toBeOnTheScreen();
  };
  await called('default/schedule')[0]!.succeed(schedule([yoga], 0, 1, 2));
  await act(async () => strip().onDateRangeChange!(days(40)[0]!, days(46)[0]!));
  await called('weekcalendarindicators')[0]!.succeed(days(41));

  await pull('Late Yoga', schedule([yoga, { id: 8, name: 'Boxing' }], 0, 2));
  expect(markedDays()).toEqual(days(0, 2, 41));

  await choose('All Classes', 'Boxing');
  await called('monthcalendarindicators')[0]!.succeed(days(1));
  await pull('Late Boxing', schedule([yoga], 0, 2));
  expect(markedDays()).toEqual(days(1));
  expect(called('searchscheduledsessions').at(-1)!.input.classId).toBe(8);
});

test('loads the days with sessions if the schedule lacks them, and hides an error of that load', async () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  await called('default/schedule')[0]!.succeed(first);
  expect(called('monthcalendarindicators')[0]!.input.date).toBe(today.format('YYYY-MM-DD'));
  await called('monthcalendarindicators')[0]!.fail(5);
  expect(toast).not.toHaveBeenCalled();

  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await called('default/schedule')[1]!.succeed(first);
  await called('monthcalendarindicators')[1]!.succeed([dayAfter(1).format('MM/DD/YYYY')]);
  const { markedDates } = screen.UNSAFE_getByType(HorizontalCalendar).props;
  expect(markedDates).toEqual({ [dayAfter(1).format('YYYY-MM-DD')]: { marked: true } });

  jest.useFakeTimers({ now: new Date(2027, 2, 31), doNotFake: ['setTimeout', 'setImmediate', 'queueMicrotask'] });
  await openReservations();
  await called('default/schedule')[0]!.succeed(first);
  // This week is in two months, so there are two requests.
  const [march, april] = called('calendarindicators');
  await march!.fail(5);
  await april!.fail(5);
  expect(toast).not.toHaveBeenCalled();
});

test('removes the marks of cancelled sessions when a week or a month loads again, but no other marks', async () => {
  const monday = '2027-03-29';
  const strip = () => screen.UNSAFE_getByType(HorizontalCalendar).props;
  const marked = () => Object.keys(strip().markedDates!).sort();
  const startCalendarIndicators = ['2027-03-03', '2027-03-28', '2027-03-30', '2027-04-04', '2027-04-05'];
  await called('default/schedule')[0]!.succeed({ ...first, viewModel: { startCalendarIndicators } });
  await act(async () => strip().onDateRangeChange!(monday, '2027-04-04'));
  await called('weekcalendarindicators')[0]!.succeed(['03/31/2027']);
  expect(marked()).toEqual(['2027-03-03', '2027-03-28', '2027-03-31', '2027-04-05']);

  await act(async () => screen.UNSAFE_getAllByProps({ current: strip().currentDate })[0]!.props.onMonthChange(monday));
  await called('monthcalendarindicators')[0]!.succeed(['2027-03-28', '2027-04-02']);
  expect(marked()).toEqual(['2027-03-28', '2027-04-02', '2027-04-05']);
});

test('marks the days with reservations of both months if a week is in two months', async () => {
  jest.useFakeTimers({ now: new Date(2027, 2, 31), doNotFake: ['setTimeout', 'setImmediate', 'queueMicrotask'] });
  await openReservations();
  const strip = () => screen.UNSAFE_getByType(HorizontalCalendar).props;
  const startCalendarIndicators = ['2027-03-30', '2027-04-01', '2027-04-02'];
  await called('default/schedule')[0]!.succeed({ ...first, viewModel: { startCalendarIndicators } });
  await called('reservation/n1/calendarindicators')[0]!.succeed(['2027-03-30']);
  await called('calendarindicators')[1]!.succeed(['2027-04-02']);
  expect(Object.keys(strip().markedDates!).sort()).toEqual(['2027-03-30', '2027-04-02']);

  await act(async () => strip().onDateRangeChange!('2027-04-05', '2027-04-11'));
  await act(async () => strip().onDateRangeChange!('2027-04-26', '2027-05-02'));
  const requestedDays = called('calendarindicators').map(({ input }) => input.date);
  expect(requestedDays).toEqual(['2027-03-29', '2027-04-04', '2027-04-05', '2027-04-26', '2027-05-02']);
});

test('reloads a stale list of classes when its tab is opened, but not the schedule', async () => {
  const views: Record<string, object> = { schedule: first, class: { ...first, view: 'class', viewModel: {} } };
  let requestedViews: string[] = [];
  const replyToAll = async () => {
    for (const { path, succeed } of calls.splice(0)) {
      const view = path.split('/').at(-1)!;
      if (view in views) requestedViews.push(view);
      await succeed(views[view] ?? []);
    }
  };
  await replyToAll();
  await replyToAll(); // to the request for the days with sessions, too
  requestedViews = [];
  const now = letTimePass();
  for (const name of ['Classes', 'Schedule', 'Classes']) {
    await press(screen.getByRole('tab', { name }));
    await replyToAll();
  }
  now.mockRestore();
  expect(requestedViews).toEqual(['class', 'class']);
});

test('searches for the reservations of the chosen day and the visible week', async () => {
  await openReservations();
  await called('default/schedule')[0]!.succeed(first);
  const [firstDay, lastDay] = days(3, 9);
  await act(async () => screen.UNSAFE_getByType(HorizontalCalendar).props.onDateRangeChange!(firstDay!, lastDay!));
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  // The range begins a day before the chosen day, which is today, and ends a day after the visible week.
  const [startDate, endDate] = days(-1, 10);
  expect(called('searchscheduledsessions')[0]!.input).toMatchObject({ startDate, endDate });
});

test("loads the agenda of reservations, and opens the school's page when the school turns them off", async () => {
  await openReservations();
  expect(called('default/schedule')[0]!.input).toEqual({ id: 'n1', pageIndex: 1, pageSize: 10 });
  await called('default/schedule')[0]!.succeed({ ...first, view: 'calendar', viewModel: {} });
  const month = today.startOf('month');
  expect(called('reservation/n1/searchfitnessevents')[0]!.input).toEqual({
    start: month.subtract(33, 'day').format('YYYY-MM-DD'),
    end: month.add(66, 'day').format('YYYY-MM-DD'),
  });
  await called('searchfitnessevents')[0]!.fail(800);
  expect(onNetworkViewSwitched).toHaveBeenCalledWith(0);
});

test('takes the total from a page of classes if the list was empty', async () => {
  await called('default/schedule')[0]!.succeed(first);
  await press(screen.getByRole('tab', { name: 'Classes' }));
  await called('default/class')[0]!.succeed({ ...first, view: 'class', viewModel: { classes: [], totalCount: 11 } });
  const yoga = { id: 1, networkId: 'n1', className: 'Yoga', classFee: '$5.00', where: 'Hall' };
  expect(called('getmoreclass')[0]!.input).toEqual({ pageIndex: 2, pageSize: 10 });
  await called('getmoreclass')[0]!.succeed({ classes: [yoga], totalCount: 1 });
  expect(screen.UNSAFE_getByType(PagedList).props.hasMore).toBe(false);
  expect(screen.root).toHaveTextContent(/Yoga \$5\.00Hall$/);
  await press(screen.getByText('Hall'));
  expect(navigate).toHaveBeenLastCalledWith('APP_FITNESS_CLASS', { networkId: 'n1', classId: 1 });
  await painted();
});

test('loads the days after the next month in the background when the user turns the agenda to it', async () => {
  await called('default/schedule')[0]!.succeed({ ...first, view: 'calendar', viewModel: {} });
  await called('events')[0]!.succeed([]);
  await press(screen.getByLabelText('Next'));
  const [, load] = called('events');
  expect(screen.UNSAFE_queryAllByType(LoadingIndicator)).toHaveLength(0);
  const month = today.startOf('month').add(1, 'month');
  const startDate = month.add(65, 'day').format('MM/DD/YYYY');
  const details = { startTime: '5:00', paymentAmount: '$4.00', where: 'Hall', spots: 3 };
  await load!.succeed([{ id: 1, title: 'Late Yoga', startDate, ...details }]);
  expect(screen.root).toHaveTextContent(/5:00Late Yoga \$4\.00@Hall \(3\)$/);
  expect(load!.input).toEqual({
    start: month.subtract(33, 'day').format('YYYY-MM-DD'),
    end: month.add(66, 'day').format('YYYY-MM-DD'),
  });
  await press(screen.getByText(/^Late Yoga/));
  expect(navigate).toHaveBeenLastCalledWith('APP_FITNESS_SESSION', { networkId: 'n1', sessionId: 1 });

  await press(screen.getByLabelText('Prev'));
  await press(screen.getByLabelText('Next'));
  expect(called('events')).toHaveLength(2);
});

test('can load the agenda again after a failure, and shows that it has no events', async () => {
  await called('default/schedule')[0]!.succeed({ ...first, view: 'calendar', viewModel: {} });
  await called('events')[0]!.fail(5);
  await press(screen.getByRole('button', { name: 'Try Again' }));
  await called('events')[1]!.succeed([]);
  screen.getByText('No fitness session found!');
});

test('refreshes all months that the agenda has shown, and shows an error when that fails', async () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  await called('default/schedule')[0]!.succeed({ ...first, view: 'calendar', viewModel: {} });
  const startDate = today.format('MM/DD/YYYY');
  const event = { id: 1, title: 'Yoga', startDate, startTime: '5:00', startTimeAbbr: 'PM', spots: 0 };
  const [load] = called('events');
  const busySigns = () => screen.UNSAFE_queryAllByType(LoadingIndicator).length;
  expect(busySigns()).toBe(1);
  await load!.succeed([event]);
  expect(busySigns()).toBe(0);
  screen.getByText('5:00 PM');
  screen.getByText('(0)');
  expect(screen.getAllByLabelText(/, has events$/)).toHaveLength(1);

  await act(async () => invalidatePages());
  expect(called('events')[1]!.input).toEqual(load!.input);
  await called('events')[1]!.fail(5);
  expect(toast).toHaveBeenCalledTimes(1);
  screen.getByText('5:00 PM');
  await act(async () => invalidatePages());
  await called('events')[2]!.succeed([]);
  expect(screen.queryByText('5:00 PM')).toBeNull();

  for (const _month of [1, 2]) await press(screen.getByLabelText('Next'));
  await called('events')[4]!.succeed([]);
  await act(async () => invalidatePages());
  expect(called('events')[5]!.input).toMatchObject({ start: load!.input.start, end: called('events')[4]!.input.end });
});

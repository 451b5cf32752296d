import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { calls, lastCall, letTimePass, openPage, painted, press } from '@/testing/page';
import { PagedList } from '@/ui/components/lists/PagedList';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { classScreen } from './ClassPage';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test('takes the total from a page of sessions only if the list was empty', async () => {
  await openPage(classScreen('reservation'), { networkId: 'n1', classId: 1 });
  await lastCall('classes/info').succeed({ viewModel: null, classInfo: null });
  await press('Schedule', 'tab');
  // The list loads its next page by itself, because it is empty.
  await lastCall('classes/schedule').succeed({ viewModel: { sessionsList: [], totalCount: 9 }, classInfo: null });
  const list = () => screen.UNSAFE_getByType(PagedList).props;
  await lastCall('upcomingsessions').succeed({ sessionsList: [{ id: 1, start: 'first' }], totalCount: 2 });
  expect(list().hasMore).toBe(true);
  await act(async () => list().onLoadMore!());
  expect(lastCall('upcomingsessions').input).toEqual({ classId: 1, top: 10, lastStartDate: 'first' });
  await lastCall('upcomingsessions').succeed({ sessionsList: [{ id: 2, start: 'second' }], totalCount: 3 });
  expect(list().hasMore).toBe(false);
  await painted();
});

test('loads the next page of the list that has reached its end, also if the user has just opened another tab', async () => {
  await openPage(classScreen('fitness'), { networkId: 'n1', classId: 1 });
  await lastCall('classes/info').succeed({ viewModel: null, classInfo: null });
  await press('Schedule', 'tab');
  const viewModel = { sessionsList: [{ id: 1, start: 'first' }], totalCount: 2 };
  await lastCall('classes/schedule').succeed({ viewModel, classInfo: null });
  const { onLoadMore } = screen.UNSAFE_getByType(PagedList).props;
  await press('Instructors', 'tab');
  await act(async () => onLoadMore!());
  expect(lastCall('upcomingsessions').input).toMatchObject({ lastStartDate: 'first' });
  await painted();
});

test('reloads stale lists of sessions when their tabs are opened, but not the details of the class', async () => {
  await openPage(classScreen('fitness'), { networkId: 'n1', classId: 1 });
  const requestedViews: string[] = [];
  const replyToAll = async () => {
    for (const { path, succeed } of calls.splice(0)) {
      if (path.includes('classes/')) requestedViews.push(path.split('/').at(-1)!);
      await succeed({ viewModel: { sessionsList: [] }, classInfo: null });
    }
  };
  await replyToAll();
  const now = letTimePass();
  for (const name of ['Schedule', 'Completed', 'Upcoming', 'Info']) {
    await press(name, 'tab');
    await replyToAll();
  }
  now.mockRestore();
  expect(requestedViews).toEqual(['info', 'schedule@upcoming', 'schedule@completed', 'schedule@upcoming']);
  await painted();
});

test("shows a class's details, sessions and instructors, and opens their pages", async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const classInfo = { className: 'Yoga', classFee: '$5.00' };
  await openPage(classScreen('fitness'), { networkId: 'n1', classId: 1 });
  await lastCall('classes/info').succeed({ viewModel: { address: 'Hall Street', duration: '45 min' }, classInfo });
  expect(screen.root).toHaveTextContent(/Yoga \$5\.00Class InfoAddressHall StreetClass duration45 min$/);

  await press('Schedule', 'tab');
  const session = {
    id: 7,
    networkId: 'n1',
    sessionName: 'Late Yoga',
    where: 'Room 2',
    startDateStr: 'May 5',
    startTime: '7:00',
    startTimeAbbr: 'PM',
    statusCode: 3,
  };
  await lastCall('classes/schedule').succeed({ viewModel: { sessionsList: [session], totalCount: 1 }, classInfo });
  expect(screen.root).toHaveTextContent(/May 5Late YogaRoom 2$/);
  expect(screen.UNSAFE_getByType(CircleProgress).props).toMatchObject({ title: '7:00PM', percentage: 1 });
  await act(async () => fireEvent.press(screen.getByText('Late Yoga')));
  expect(navigate).toHaveBeenLastCalledWith('APP_FITNESS_SESSION', { networkId: 'n1', sessionId: 7 });

  await press('Completed', 'tab');
  expect(lastCall('classes/')).toMatchObject({
    path: expect.stringMatching(/n1\/classes\/schedule@completed$/),
    input: { id: 1 },
  });
  await lastCall('classes/').succeed({ viewModel: { sessionsList: [], totalCount: 9 }, classInfo });
  expect(lastCall('completedsessions').input).toMatchObject({ classId: 1 });
  await press('Instructors', 'tab');
  const classes = { classNameStr: 'Yoga, Boxing', personalTrainingClassNameStr: 'Strength' };
  await lastCall('classes/instructor').succeed({
    viewModel: [
      { memberId: 'm8', name: 'Eve', isPersonalTrainer: true, ...classes },
      { memberId: 'm9', name: 'Gil', isPersonalTrainer: false, ...classes },
    ],
    classInfo,
  });
  expect(screen.root).toHaveTextContent(
    /EvePersonal TrainerYesClass NameYoga, BoxingPersonal TrainingStrengthGilPersonal TrainerNoClass NameYoga, Boxing$/,
  );
  await act(async () => fireEvent.press(screen.getByText('Eve')));
  expect(navigate).toHaveBeenLastCalledWith('APP_MAIN_PLAYER', { memberId: 'm8', memberName: 'Eve' });
});

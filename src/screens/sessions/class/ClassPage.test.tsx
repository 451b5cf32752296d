import { act, screen } from '@testing-library/react-native';
import { calls, lastCall, openPage, painted, press } from '@/testing/page';
import { PagedList } from '@/ui/components/lists/PagedList';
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
  expect(lastCall('upcomingsessions').input.lastStartDate).toBe('first');
  await lastCall('upcomingsessions').succeed({ sessionsList: [{ id: 2, start: 'second' }], totalCount: 3 });
  expect(list().hasMore).toBe(false);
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
  // Some seconds pass each time, because a tab that has just loaded doesn't load again.
  let time = Date.now();
  const now = jest.spyOn(Date, 'now').mockImplementation(() => (time += 3000));
  for (const name of ['Schedule', 'Completed', 'Upcoming', 'Info']) {
    await press(name, 'tab');
    await replyToAll();
  }
  now.mockRestore();
  expect(requestedViews).toEqual(['info', 'schedule@upcoming', 'schedule@completed', 'schedule@upcoming']);
  await painted();
});

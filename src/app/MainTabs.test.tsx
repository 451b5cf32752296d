import { SafeAreaProvider } from 'react-native-safe-area-context';
import { navigationRef } from '@/core/navigation/NavigationService';
import { invalidatePages } from '@/core/store/autoRefetch';
import { CoveredPage, calls, cover, guest, openPage, painted, uncover } from '@/testing/page';
import { MainTabs } from './MainTabs';

jest.mock('./tabs', () => ({ createTabs: () => ({ Navigator: () => null, Screen: () => null }) }));

const NONE = { top: 0, right: 0, bottom: 0, left: 0 };

const countRequests = () => calls.filter(({ path }) => path.includes('memberextrainfo')).length;
const tabs = (
  <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets: NONE }}>
    <CoveredPage>
      <MainTabs />
    </CoveredPage>
  </SafeAreaProvider>
);

test('reloads the counts when a page opens, at most once a minute unless something was saved', async () => {
  const listen = jest.spyOn(navigationRef, 'addListener');
  await openPage(tabs);
  expect(countRequests()).toBe(0);
  const now = jest.spyOn(Date, 'now');
  const advanceTime = (time: number) => now.mockReturnValue(Date.now() + time);
  advanceTime(30_000);
  await uncover();
  expect(countRequests()).toBe(0);
  const [, openOther] = listen.mock.calls.find(([event]) => event === 'state')!;
  const open = async () => {
    openOther({} as never);
    await painted();
    return countRequests();
  };
  advanceTime(31_000);
  expect([await open(), await open()]).toEqual([1, 1]);
  invalidatePages();
  advanceTime(1000);
  expect(await open()).toBe(2);
  now.mockRestore();
});

test('requests no counts for a guest', async () => {
  const now = jest.spyOn(Date, 'now');
  await openPage(tabs, undefined, guest(3));
  for (const minutes of [2, 4]) {
    now.mockReturnValue(Date.now() + minutes * 60_000);
    await cover();
    await uncover();
  }
  expect(countRequests()).toBe(0);
  now.mockRestore();
});

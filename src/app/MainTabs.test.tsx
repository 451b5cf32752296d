import { SafeAreaProvider } from 'react-native-safe-area-context';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Covered, calls, drawing, openPage, uncover } from '@/testing/page';
import { MainTabs } from './MainTabs';

jest.mock('./tabs', () => ({ createTabs: () => ({ Navigator: () => null, Screen: () => null }) }));

const NONE = { top: 0, right: 0, bottom: 0, left: 0 };

test('the dots are asked for when the tabs are seen again and another one is opened, not at the start, which has brought them', async () => {
  const listen = jest.spyOn(navigationRef, 'addListener');
  const asked = () => calls.filter(({ path }) => path.includes('memberextrainfo')).length;
  const tabs = (
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets: NONE }}>
      <Covered>
        <MainTabs />
      </Covered>
    </SafeAreaProvider>
  );
  await openPage(tabs);
  expect(asked()).toBe(0);
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  await uncover();
  expect(asked()).toBe(1);
  now.mockReturnValue(Date.now() + 3000);
  const [, openOther] = listen.mock.calls.find(([event]) => event === 'state')!;
  openOther({} as never);
  await drawing();
  expect(asked()).toBe(2);
  now.mockRestore();
});

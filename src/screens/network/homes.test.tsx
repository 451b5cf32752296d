import { calls, openPage } from '@/testing/page';
import { homeOf } from './homes';

jest.mock('@/ui/components/drawer/DrawerX', () => ({ DrawerX: ({ children }: any) => children }));
jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each([
  [undefined, 'intramurals'],
  [1, 'intramurals'],
  [2, 'fitness'],
  [3, 'club'],
  [4, 'reservation'],
])("opens the school's home of type %p: %s", async (type, program) => {
  const Home = homeOf(type);
  await openPage(<Home networkId="s1" />);
  expect(calls[0]!.path).toContain(`/views/mobile/${program}`);
});

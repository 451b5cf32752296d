import { screen } from '@testing-library/react-native';
import { lastCall, openPage } from '@/testing/page';
import { MessageHistoryDetailScreen } from './messageHistoryDetail/MessageHistoryDetailScreen';
import { ViewMcMessageScreen } from './viewMcMessage/ViewMcMessageScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each([
  ['received', ViewMcMessageScreen],
  ['sent', MessageHistoryDetailScreen],
])('shows an error when a %s message has been deleted', async (_kind, Page) => {
  await openPage(Page, { networkId: 's1', messageHistoryId: 'h1' });
  await lastCall('messagehistory').succeed({ viewModel: null });
  expect(screen.getByText(/unexpected reply/)).toBeTruthy();
});

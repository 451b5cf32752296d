import { screen } from '@testing-library/react-native';
import { last, openPage } from '@/testing/page';
import { CompleteInfoScreen } from './completeInfo/CompleteInfoScreen';
import { SignWaiverPromptScreen } from './signWaiverPrompt/SignWaiverPromptScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each([
  ['getcompleteinfo', <CompleteInfoScreen key="info" />, { completeInfoVm: {} }],
  ['getsignwaiverprompt', <SignWaiverPromptScreen key="prompt" />, { waiverViewVo: { waiverRequestId: 'w' } }],
])('what a school demands can only be left where it does not load: %s', async (endpoint, page, view) => {
  const waysBack = () => screen.queryAllByRole('button', { name: 'Back' });
  await openPage(page);
  await last(endpoint).fail(1);
  expect(waysBack()).not.toEqual([]);
  screen.unmount();

  await openPage(page);
  await last(endpoint).succeed(view);
  expect(waysBack()).toEqual([]);
});

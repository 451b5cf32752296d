import { act, fireEvent, screen } from '@testing-library/react-native';
import { SessionActions } from '@/core/session/actions';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { SessionValues } from '@/core/session/SessionValues';
import { StoreManager } from '@/core/store/StoreManager';
import { lastCall, openPage, press } from '@/testing/page';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { SignatureView } from '@/ui/components/media/SignatureView';
import { CompleteInfoScreen } from './completeInfo/CompleteInfoScreen';
import { SignWaiverScreen } from './signWaiver/SignWaiverScreen';
import { SignWaiverPromptScreen } from './signWaiverPrompt/SignWaiverPromptScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const TEXTS = { statement: 'Summary', content: 'Terms' };
const WAIVER = {
  ...TEXTS,
  id: 'w',
  waiverForOption: 'network',
  questions: ['Why?', 'Since when?'],
  requireDigitalSignature: true,
};
const PROMPT = { waiverRequestId: 'w', waiver: TEXTS, waiverQuestions: WAIVER.questions, showDigitalSignature: true };

test.each([
  ['waiverrequests', <SignWaiverScreen key="waivers" />, { signWaiverRequestsVm: [WAIVER] }, 0],
  ['getsignwaiverprompt', <SignWaiverPromptScreen key="prompt" />, { waiverViewVo: PROMPT }, 1],
])('sends everything, and shows Back after a refused signature only on the prompt (page: %s)', async (...row) => {
  const [endpoint, page, view, waysBack] = row;
  await openPage(page);
  await lastCall(endpoint).succeed(view);
  expect(screen.UNSAFE_getByType(AutoHeightWebView).props.source.html).toMatch(/Summary.*Terms/);
  await act(async () => fireEvent.press(screen.getByRole('checkbox')));
  fireEvent.changeText(screen.getByLabelText('Why?'), 'Fun');
  fireEvent.changeText(screen.getByLabelText('Since when?'), 'May');
  act(() => screen.UNSAFE_getByType(SignatureView).props.onSave!({ encoded: 'iVBOR' }));
  await press('Sign');
  expect(lastCall('me/signwaiver').input).toEqual({
    acceptTerms: true,
    waiverRequestId: 'w',
    waiverFor: 'network',
    digitalSignatureBase64: 'iVBOR',
    waiverQuestionAnswers: ['Fun', 'May'],
  });
  await lastCall('me/signwaiver').fail(1, { isUnreachable: true });
  expect(screen.queryAllByRole('button', { name: 'Back' })).toHaveLength(0);
  await press('Sign');
  await lastCall('me/signwaiver').fail(1, { isDone: false });
  expect(screen.queryAllByRole('button', { name: 'Back' })).toHaveLength(waysBack);
});

describe.each([
  ['getcompleteinfo', <CompleteInfoScreen key="info" />, { completeInfoVm: {} }],
  ['waiverrequests', <SignWaiverScreen key="waivers" />, { signWaiverRequestsVm: [{ id: 'w' }] }],
  ['getsignwaiverprompt', <SignWaiverPromptScreen key="prompt" />, { waiverViewVo: { waiverRequestId: 'w' } }],
])('required page "%s"', (endpoint, page, view) => {
  const backButtons = () => screen.queryAllByRole('button', { name: 'Back' });

  test('lets a member leave only when the page fails to load', async () => {
    await openPage(page);
    await lastCall(endpoint).fail(1);
    expect(backButtons()).not.toEqual([]);
    screen.unmount();

    await openPage(page);
    await lastCall(endpoint).succeed(view);
    expect(backButtons()).toEqual([]);
  });

  test('lets an administrator who acts as the member switch back', async () => {
    const { dispatch } = StoreManager.getStore();
    dispatch({ type: LoginActionTypes.ADMIN_LOGIN_SUCCESS, data: { userId: 'boss' } });
    await openPage(page);
    await lastCall(endpoint).succeed(view);
    await press('Back');
    expect([SessionValues.get('userId'), SessionValues.get('superAdmin')]).toEqual(['boss', true]);
    screen.unmount();
    dispatch(SessionActions.logoutSuccess());
  });
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { invalidatePages } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { lastCall, openPage, press } from '@/testing/page';
import type { JoinNetworkVm } from './actions';
import { JoinNetworkScreen } from './JoinNetworkScreen';

jest.useFakeTimers();

const mockWebView = jest.fn((_props: { source: { html: string } }) => null);
jest.mock('react-native-webview', () => ({ WebView: (props: any) => mockWebView(props) }));

const QUESTIONS = [
  { id: 'shirt', title: 'T-shirt size', type: 1, values: ['S', 'M'] },
  { id: 'heard', title: 'How you heard about us', type: 2 },
  // The school has entered no options for this question.
  { id: 'hall', title: 'Hall', type: 1, values: null },
];
const VM: JoinNetworkVm = {
  canMemberAutoJoin: false,
  needFillExtraInfo: true,
  isPrivateSchool: true,
  matchedEmailDomains: ['a.test', 'b.test'],
  registerVm: {
    statusList: ['Staff', 'Alumni'].map(displayName => ({ displayName, yearsUntilGrad: 0 })),
    customizedQuestions: QUESTIONS,
  },
};

const failure = (code: number, message: string) => ({ code, message }) as ApiError;

/** Opens the page for a school. The returned function finds the call that sends the request to join. */
function open(vm: JoinNetworkVm | null, error?: ApiError) {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess, onFailure) => {
    if (error) onFailure?.(error);
    else onSuccess?.(JSON.parse(JSON.stringify(vm)));
  });
  const post = jest
    .spyOn(ApiService, 'post')
    .mockReset()
    .mockImplementation(() => {});
  const route = { params: { navParams: { networkId: 'n1' } } };
  render(
    <Provider store={store}>
      <JoinNetworkScreen route={route} />
    </Provider>,
  );
  return () => post.mock.calls.find(([path]) => path === '/v3/members/joinnetwork?networkId=n1');
}

const choose = (picker: RegExp, option: string) => {
  fireEvent.press(screen.getByRole('combobox', { name: picker }));
  fireEvent.press(screen.getByRole('option', { name: option }));
};
const nextYear = String(new Date().getFullYear() + 1);

test('asks for missing answers, then sends everything that was entered, and keeps the text after a failure', () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const request = open(VM);
  screen.getByText(/ending with a\.test, b\.test you may/);

  fireEvent.press(screen.getByText('Send Join Request'));
  expect(toast).toHaveBeenCalledWith('Please fill all custom questions!');
  expect(request()).toBeUndefined();

  choose(/^Status/, 'Alumni');
  choose(/^Grad Year/, nextYear);
  choose(/^T-shirt size/, 'M');
  fireEvent.changeText(screen.getByLabelText('How you heard about us'), 'A friend');
  fireEvent.changeText(screen.getByLabelText('Hall'), 'North');
  fireEvent.changeText(screen.getByLabelText('Request Message'), 'Please');
  fireEvent.press(screen.getByText('Send Join Request'));
  expect(request()![1]).toEqual({
    status: 'Alumni',
    gradYear: nextYear,
    schoolId: 'n1',
    answers: [
      { id: 'shirt', answer: 'M' },
      { id: 'heard', answer: 'A friend' },
      { id: 'hall', answer: 'North' },
    ],
    requestMessage: 'Please',
  });

  act(() => request()![3]?.(failure(1, 'No reception')));
  expect(screen.getByLabelText('How you heard about us').props.value).toBe('A friend');
  fireEvent.press(screen.getByText('Send Join Request'));
});

test('sends the preselected choices if the user changes nothing', () => {
  const request = open(VM);
  for (const field of ['How you heard about us', 'Hall']) fireEvent.changeText(screen.getByLabelText(field), 'North');
  fireEvent.press(screen.getByText('Send Join Request'));
  const { status, gradYear, answers } = request()![1] as any;
  expect([status, gradYear, answers[0]]).toEqual(['Staff', 'None', { id: 'shirt', answer: 'S' }]);
});

test('keeps the status after a reload, and the year when the same status is chosen again', () => {
  const request = open({ ...VM, registerVm: { ...VM.registerVm, customizedQuestions: [] } });
  act(() => invalidatePages());
  choose(/Grad Year/, nextYear);
  choose(/Staff/, 'Staff');
  fireEvent.press(screen.getByText('Send Join Request'));
  expect(request()![1]).toMatchObject({ status: 'Staff', gradYear: nextYear });
});

test.each([
  ['the join request was sent', { type: 1 }, 'Your request has been sent successfully!', 'Back'],
  ['the member has joined the school', { type: 0 }, 'You have successfully joined the school', 'Go To School'],
])('shows that %s', (_case, answer, text, button) => {
  const request = open({ ...VM, needFillExtraInfo: false });
  fireEvent.press(screen.getByText('Send Join Request'));
  act(() => request()![2]?.(answer));
  screen.getByText(text);
  screen.getByText(button);
});

test('opens no waiver over the result of a request to join', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const request = open({ ...VM, needFillExtraInfo: false });
  fireEvent.press(screen.getByText('Send Join Request'));
  act(() => request()![2]?.({ type: 0, needSignWaiver: true }));
  act(() => void jest.advanceTimersByTime(200));
  expect(navigate).not.toHaveBeenCalled();
});

test('joins a school without questions at once, and opens it', () => {
  const resetToMainTab = jest.spyOn(NavigationService, 'resetToMainTab').mockImplementation(() => {});
  open({ ...VM, canMemberAutoJoin: true, needFillExtraInfo: false });
  // The page must not load again, because loading it would join the school again.
  const requestCount = jest.mocked(ApiService.get).mock.calls.length;
  act(() => invalidatePages());
  expect(ApiService.get).toHaveBeenCalledTimes(requestCount);
  fireEvent.press(screen.getByText('Go To School'));
  expect(resetToMainTab).toHaveBeenCalledWith('APP_MAIN_NETWORK', { networkId: 'n1', displayViewType: 0 });
});

test('shows that a request is pending until it is answered, even if the server sends no message', async () => {
  const VIEW = { ...VM, needFillExtraInfo: false };
  const load = () => lastCall('views/joinnetwork').succeed(VIEW);
  await openPage(JoinNetworkScreen, { networkId: 'n1' });
  await lastCall('views/mobile').succeed({});
  await load();
  await act(async () => invalidatePages());
  const older = lastCall('views/joinnetwork');
  await press('Send Join Request');
  await lastCall('members/joinnetwork').fail(180, { message: '' });
  // The message stays when the page has loaded again.
  await older.succeed(VIEW);
  await load();
  screen.getByText('Back');
  expect(mockWebView.mock.lastCall![0].source.html).toContain('Sorry, that did not work.');
  await act(async () => invalidatePages());
  await load();
  screen.getByText('Send Join Request');
});

test('shows a back button when a request is pending, and a retry button after any other failed load', () => {
  open(null, failure(180, 'It waits'));
  screen.getByText('Back');
  screen.unmount();
  open(null, failure(1, 'No reception'));
  screen.getByText('No reception');
  screen.getByText('Try Again');
});

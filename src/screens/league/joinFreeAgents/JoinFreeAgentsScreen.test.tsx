import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { mountHost } from '@/core/prompts';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { refetchOnResume } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { JoinFreeAgentsScreen } from './JoinFreeAgentsScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const FORM = {
  waiver: { show: true, statement: '', content: '' },
  isLeagueLevel: false,
  leagueName: 'Open Soccer',
  willingPlayIn: [
    { id: 'd1', name: 'North' },
    { id: 'd2', name: 'South' },
  ],
  showEmail: false,
  sid: { show: false, label: 'Student ID', text: '70001', charType: 1, minNumChar: 5, maxNumChar: 5 },
  phone: { show: true, value: '201-555-0100', carrierId: 2, allowSmsMessage: true, carrierList: [] },
  schoolId: 'n1',
};

const toast = jest.fn();
mountHost('toast', { show: toast, hide() {} });
const toasted = () => toast.mock.lastCall?.[0].text;
const replace = jest.spyOn(NavigationService, 'replacePage').mockImplementation(() => {});
const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});

function open(form: object = {}) {
  jest.clearAllMocks();
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  const post = jest.spyOn(ApiService, 'post').mockImplementation((path, _input, onSuccess) => {
    if (path.includes('views')) onSuccess?.({ joinFreeAgentsVm: { ...FORM, ...form } });
  });
  render(
    <Provider store={store}>
      <JoinFreeAgentsScreen route={{ key: 'form', params: { navParams: { leagueId: 'l1' } } }} />
    </Provider>,
  );
  return () => post.mock.calls.filter(([path]) => path === '/v3/leagues/joinfreeagents');
}
const press = (text: string) => fireEvent.press(screen.getByText(text));

test('asks for the waiver first, and then for at least one division', () => {
  const sent = open();
  expect(jest.mocked(ApiService.post).mock.calls[0]![1]).toEqual({ entityId: 'l1', entityType: 'league' });
  press('Next');
  expect(toasted()).toBe('You must agree to the terms and conditions');
  press(/By checking this box/ as never);
  press('Next');
  expect(screen.queryByText('Phone Number')).toBeNull();
  press('North');
  press('South');
  press('Post Listing');
  expect([toasted(), sent().length]).toEqual(['Please Select Division!', 0]);

  press('South');
  press('Post Listing');
  expect(sent()[0]![1]).toEqual({
    phone: '',
    carrier: 2,
    allowMessage: true,
    email: '',
    sid: '70001',
    requestMessage: '',
    acceptTerms: true,
    leagueId: 'l1',
    entityType: 'league',
    selectDivisions: ['d2'],
  });
  act(() => sent()[0]![2]?.(null));
  expect(replace).toHaveBeenLastCalledWith('form', 'APP_LEAGUE', { id: 'l1', needReset: true });
});

test('sends everything that was entered, and keeps it when the member goes back, and after a refusal', () => {
  const sent = open({
    isLeagueLevel: true,
    waiver: null,
    showEmail: true,
    sid: { ...FORM.sid, show: true, text: '' },
    phone: { ...FORM.phone, value: '', carrierList: [{ id: '7', name: 'Wave' }] },
  });
  press('Next');
  press('Post Listing');
  expect(toasted()).toBe('Please Enter Student ID\nPlease enter email !\nPlease fill phone number!');
  screen.getByText('Open Soccer');
  const enter = (placeholder: string, text: string) =>
    fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);
  enter('Enter email', 'a@b.test');
  enter('Enter Student ID', '7001');
  enter('201-555-5555', '2015550100');
  enter('Additional Info About Yourself', 'I can keep goal.');
  fireEvent.press(screen.getByRole('combobox', { name: /^Carrier/ }));
  fireEvent.press(screen.getByRole('option', { name: 'Wave' }));
  fireEvent.press(screen.getByRole('checkbox')); // text messages
  press('Post Listing');
  expect(toasted()).toMatch(/^Student ID must be 5 numbers\s*$/);
  enter('Enter Student ID', '70001');
  fireEvent.press(screen.getByLabelText('Back'));
  press('Next');
  press('Post Listing');
  expect(sent()[0]![1]).toEqual({
    email: 'a@b.test',
    sid: '70001',
    requestMessage: 'I can keep goal.',
    phone: '2015550100',
    carrier: 7,
    allowMessage: false,
    acceptTerms: false, // because this league has no waiver
    leagueId: 'l1',
    entityType: 'league',
    selectDivisions: [],
  });

  act(() => sent()[0]![3]?.({ code: 141, message: '', data: 'https://pay.test' }));
  const home = { routeName: 'APP_LEAGUE', needReset: false, routeParam: { id: 'l1', needReset: true } };
  const payment = { url: 'https://pay.test', networkId: 'n1', successNavObj: home, failNavObj: home };
  expect(navigate.mock.lastCall).toMatchObject(['APP_ME_MAKE_PAYMENT', payment]);
  // Only the server knows whether the fee is still due.
  press('Post Listing');
  expect([navigate.mock.calls.length, sent().length]).toEqual([1, 2]);
});

test('lets the member request another student ID after a refused one, and then opens the league', () => {
  const sent = open({ waiver: null, sid: { ...FORM.sid, show: true, scope: 's' } });
  press('Next');
  press('Post Listing');
  act(() => sent()[0]![3]?.({ code: 400, message: 'In use' }));
  press('Send SID Request');
  fireEvent.changeText(screen.getByPlaceholderText('Please Enter Student ID'), '70002');
  fireEvent.press(screen.getAllByRole('button', { name: 'Send SID Request' }).at(-1)!);
  const [path, input, onSuccess] = jest.mocked(ApiService.post).mock.lastCall!;
  expect([path, input]).toEqual(['/me/sidrequests/send', { networkId: 'n1', scope: 's', value: '70002' }]);
  act(() => onSuccess?.(null));
  const home = { id: 'l1', needReset: true, sidRequest: expect.any(Number) };
  expect(replace).toHaveBeenLastCalledWith('form', 'APP_LEAGUE', home);
});

test('asks for no division if the league has none', () => {
  const sent = open({ waiver: null, willingPlayIn: null });
  press('Next');
  expect(screen.queryByText('Willing to play in')).toBeNull();
  press('Post Listing');
  expect(sent()[0]![1]).toMatchObject({ selectDivisions: [] });
});

test('opens the league when the listing has arrived although its reply was lost', () => {
  const sent = open({ waiver: null });
  press('Next');
  press('Post Listing');
  const listed = { viewModel: { freeAgents: [{ memberId: 'm1' }] } };
  jest.spyOn(ApiService, 'post').mockImplementation((_path, _input, onSuccess) => onSuccess?.(listed));
  act(() => sent()[0]![3]?.({ code: 1, message: 'No connection', isUnreachable: true }));
  expect(replace).toHaveBeenLastCalledWith('form', 'APP_LEAGUE', { id: 'l1', needReset: true });
});

test.each([
  ['opens the league for a paid fee', true, 1],
  ['keeps the form for an unpaid fee', false, 0],
])('%s when the member returns from the payment page', async (_who, paid, times) => {
  const sent = open({ waiver: null });
  press('Next');
  press('Post Listing');
  act(() => sent()[0]![3]?.({ code: 141, message: '', data: 'https://pay.test' }));
  const reply = { joinFreeAgentsVm: FORM, viewModel: { freeAgents: [{ memberId: 'm1', paid }] } };
  jest.spyOn(ApiService, 'post').mockImplementation((_path, _input, onSuccess) => onSuccess?.(reply));
  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
  await act(async () => refetchOnResume(0));
  later.mockRestore();
  expect(replace).toHaveBeenCalledTimes(times);
});

test('asks for the fee when only an unpaid listing is found after a lost reply', () => {
  const sent = open({ waiver: null });
  press('Next');
  press('Post Listing');
  const viewModel = { leagueNeedPay: true, freeAgents: [{ memberId: 'm1', paid: false }] };
  const reply = { joinFreeAgentsVm: FORM, viewModel };
  jest.spyOn(ApiService, 'post').mockImplementation((path, _input, onSuccess, onFailure) => {
    if (path.includes('views')) onSuccess?.(reply);
    else onFailure?.({ code: 141, message: '', data: 'https://pay.test' });
  });
  act(() => sent()[0]![3]?.({ code: 1, message: 'No connection', isUnreachable: true }));
  expect(replace).not.toHaveBeenCalled();
  press('Post Listing');
  expect(navigate.mock.lastCall).toMatchObject(['APP_ME_MAKE_PAYMENT', { url: 'https://pay.test' }]);
});

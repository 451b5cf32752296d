import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { updateAppConfig } from '@/core/AppConfig';
import { USER_GUEST } from '@/core/AppConstants';
import { ApiService } from '@/core/api/ApiService';
import { passwordDigest } from '@/core/passwordDigest';
import { mountHost } from '@/core/prompts';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { registerDraft } from '../register/draft';
import type { RegisterVm } from '../register/service';
import { switchNetworkItem } from '../schools';
import { RegisterDetailScreen } from './RegisterDetailScreen';

jest.mock('@/ui/components/html/AutoHeightWebView', () => ({ AutoHeightWebView: () => null }));

interface Call {
  path: string;
  input: any;
  reply: (data: any) => void;
  refuse: (error: any) => void;
}
let calls: Call[] = [];
const toasts: (string | undefined)[] = [];
const callsTo = (end: string) => calls.filter(({ path }) => path.endsWith(end));
const forms = () => callsTo('views/register');
const record = (path: string, input: any, reply: Call['reply'], refuse: Call['refuse']) =>
  void calls.push({ path, input, reply, refuse });

const formOf = (question: string): RegisterVm => ({
  hideStatusAndGradYear: true,
  statusList: [],
  customizedQuestions: [{ id: question, title: question, type: 2 }],
});
/** The address for the link in the activation mail, and the type of that mail. */
const ACTIVATION = { activateUrl: 'https://site.test/VoruDeVuz.aspx', emailType: 4 };
const waitForDebounce = () => act(async () => void jest.advanceTimersByTime(500));
const chooseSchool = (id: string) =>
  act(async () => {
    StoreManager.getStore().dispatch(
      switchNetworkItem({ id, name: `School ${id}`, domains: [`${id}.edu`] }, 'APP_REGISTER_DETAIL'),
    );
  });
const choose = (label: RegExp, option: string) => {
  fireEvent.press(screen.getByLabelText(label));
  fireEvent.press(screen.getByText(option));
};
/** Chooses a school and gets its form. */
const load = async (form = formOf('Shoes')) => {
  await chooseSchool('a');
  await waitForDebounce();
  await act(async () => forms().at(-1)!.reply(form));
};
const fillIn = () => {
  choose(/^I Participate As/, 'Woman');
  choose(/^Birthday/, String(new Date().getFullYear() - 9));
  fireEvent.changeText(screen.getByLabelText('Shoes'), '42');
};
const create = () => fireEvent.press(screen.getAllByText('Create Account')[0]!);

function open() {
  const Screen = RegisterDetailScreen as any;
  render(
    <Provider store={StoreManager.getStore()}>
      <Screen route={{ params: {} }} />
    </Provider>,
  );
}

beforeEach(() => {
  calls = [];
  toasts.length = 0;
  jest.useFakeTimers();
  jest.spyOn(ApiService, 'post').mockImplementation(record as any);
  jest.spyOn(ApiService, 'get').mockImplementation(record as any);
  mountHost('toast', { show: ({ text }) => void toasts.push(text), hide: () => {} });
  updateAppConfig({ IS_PREMIUM_APP: false, SITE_BASE: 'https://site.test' });
  const userInfo = { firstName: 'Ann', lastName: 'Lee', email: 'ann@a.test', password: 'secret123' };
  registerDraft.set({ userInfo, vm: { statusList: [] }, matchedNetworkList: [] });
  open();
});
afterEach(() => jest.useRealTimers());

test('ignores the form of a school that is no longer chosen, and creates no account without a form', async () => {
  await chooseSchool('a');
  await waitForDebounce();
  await chooseSchool('b');
  await act(async () => forms()[0]!.reply(formOf('Locker of A')));
  expect(screen.queryByText('Locker of A:')).toBeNull();
  create();
  await waitForDebounce();
  expect(forms().map(({ input }) => input.network)).toEqual(['a', 'b']);

  await act(async () => forms()[1]!.refuse({ code: 1, message: 'No line.' }));
  create();
  expect(toasts).toEqual([]);
  fireEvent.press(screen.getByText('Try Again'));
  await act(async () => forms()[2]!.reply(formOf('Shoes of B')));
  expect(screen.getByText('Shoes of B:')).toBeTruthy();
  expect(callsTo('create')).toEqual([]);
});

test.each([
  ['the only school that matches', ['b']],
  ['the chosen one of several schools that match', ['a', 'b', 'c']],
])('loads the form of %s the e-mail address', async (_which, ids) => {
  screen.unmount();
  const matchedNetworkList = ids.map(id => ({ id, name: `School ${id}` }));
  registerDraft.set({ ...registerDraft.get()!, matchedNetworkList, secondStep: undefined });
  open();
  if (ids.length > 1) {
    choose(/^Select/, 'School b');
    fireEvent.press(screen.getByText('Select'));
  }
  await waitForDebounce();
  expect(forms().map(({ input }) => input)).toEqual([{ network: 'b' }]);
});

test('creates one account after two taps, and adds a request to join if the school refuses the address', async () => {
  const statusList = ['Freshman', 'Staff'].map(displayName => ({ displayName, yearsUntilGrad: 0 }));
  await load({ ...formOf('Shoes'), hideStatusAndGradYear: false, statusList });
  create();
  expect(toasts).toEqual(['Please select I Participate As\nPlease fill all custom questions!']);

  const year = new Date().getFullYear();
  fillIn();
  choose(/^I Participate As/, 'Non-Binary');
  choose(/^Please select/, "Women's Leagues");
  choose(/^Status/, 'Staff');
  choose(/^Grad Year/, String(year + 2));
  fireEvent(screen.getByLabelText('Shoes'), 'submitEditing');
  fireEvent(screen.getByLabelText('Shoes'), 'submitEditing');
  expect(callsTo('create')).toHaveLength(1);
  const account = {
    firstName: 'Ann',
    lastName: 'Lee',
    email: 'ann@a.test',
    password: 'secret123',
    networkId: 'a',
    gender: 'female',
    nonBinary: true,
    yearInSchool: 'Staff',
    gradYear: String(year + 2),
    dob: `${year - 9}-01-01`,
    answers: [{ id: 'Shoes', answer: '42' }],
    ...ACTIVATION,
  };
  expect(callsTo('create')[0]!.input).toEqual({ ...account, asJoinRequest: false, requestMessage: '' });

  await act(async () => callsTo('create')[0]!.refuse({ code: 140, message: 'Not one of ours.' }));
  screen.getByText(/email ending in: a\.edu/);
  fireEvent.changeText(screen.getByPlaceholderText('Enter Request Message'), 'I work here');
  fireEvent.press(screen.getAllByText('Create Account').at(-1)!);
  expect(callsTo('create')[1]!.input).toEqual({ ...account, asJoinRequest: true, requestMessage: 'I work here' });
  await act(async () => callsTo('create')[1]!.reply(null));
  expect(screen.getByText('Registration Complete!')).toBeTruthy();
});

test('asks for the whole date of birth only if the school needs it', async () => {
  await load();
  screen.getByRole('combobox', { name: /^Birthday/ });
  await chooseSchool('b');
  await waitForDebounce();
  await act(async () =>
    forms()
      .at(-1)!
      .reply({ ...formOf('Shoes'), showMonthday: true }),
  );
  screen.getByRole('button', { name: /^Birthday/ });
  // This fails if the form lacks the option.
  choose(/^I Participate As/, 'Non-Binary');
});

test('sends the activation mail again when the user asks for it', async () => {
  await load();
  fillIn();
  create();
  await act(async () => callsTo('create')[0]!.reply(null));
  screen.getByText('ann@a.test');
  fireEvent.press(screen.getByRole('link', { name: 'Resend The Email' }));
  expect(callsTo('registration/resend')[0]!.input).toEqual({ email: 'ann@a.test', ...ACTIVATION });
});

test('hides a refusal when another school is chosen, and passes that school to the sign-in page', async () => {
  const handedOver: string[] = [];
  afterAction(({ targetScreenRouterName: page, networkObj }) => page === 'APP_LOGIN' && handedOver.push(networkObj.id));
  await load();
  fillIn();
  create();
  await act(async () => callsTo('create')[0]!.refuse({ code: 140, message: 'Not one of ours.' }));
  fireEvent.press(screen.getByText('Cancel'));
  expect(screen.getByRole('alert')).toHaveTextContent('Not one of ours.');

  await chooseSchool('b');
  expect(screen.queryByRole('alert')).toBeNull();
  await waitForDebounce();
  await act(async () => forms().at(-1)!.reply(formOf('Shoes')));
  fireEvent.changeText(screen.getByLabelText('Shoes'), '42');
  create();
  await act(async () => callsTo('create')[1]!.reply(null));
  expect(handedOver).toEqual(['b']);
});

test('finds an account whose reply was lost, and sends it again if it has not arrived', async () => {
  const lost = { code: 1, message: 'No connection', isUnreachable: true };
  await load();
  fillIn();
  create();
  await act(async () => callsTo('create')[0]!.refuse(lost));
  await act(async () => callsTo('login').at(-1)!.refuse(lost));
  expect(toasts).toEqual(['No connection']);

  create();
  await act(async () => callsTo('login').at(-1)!.refuse({ code: 120, isDone: false, message: 'Unknown address.' }));
  expect(callsTo('create')).toHaveLength(2);
  await act(async () => callsTo('create')[1]!.refuse(lost));
  const signIn = { email: 'ann@a.test', password: passwordDigest('secret123'), schoolId: '' };
  expect(callsTo('login').at(-1)!.input).toEqual(signIn);
  await act(async () => callsTo('login').at(-1)!.reply({ type: 1 }));
  expect(screen.getByText('Registration Complete!')).toBeTruthy();
});

test('restores a pending registration when the page opens again, and does not send it twice', async () => {
  await load();
  fillIn();
  create();
  screen.unmount();
  open();
  await act(async () => {});
  screen.getByText('School a');
  expect(screen.getByLabelText('Shoes')).toHaveProp('value', '42');
  screen.getByRole('combobox', { name: `Birthday ${new Date().getFullYear() - 9}` });
  screen.getByRole('combobox', { name: 'I Participate As Woman' });
  create();
  expect(callsTo('create')).toHaveLength(1);
  await act(async () => callsTo('create')[0]!.reply(null));
  expect(toasts).toEqual(['Registration Complete!']);
  expect(screen.getByText('Registration Complete!')).toBeTruthy();
});

test("loads the school's form again when a guest's session ends", async () => {
  const store = StoreManager.getStore();
  await act(async () => store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: USER_GUEST } }));
  await chooseSchool('a');
  await waitForDebounce();
  const requestCount = forms().length;
  await act(async () => store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS, hasExpired: true, wasGuest: true }));
  expect(forms()).toHaveLength(requestCount + 1);
  await act(async () => forms().at(-1)!.reply(formOf('Shoes')));
  screen.getByLabelText('Shoes');
});

test('passes a school with single sign-on to the sign-in page only once when a guest’s session ends', async () => {
  const handedOver: string[] = [];
  afterAction(({ targetScreenRouterName: page, networkObj }) => page === 'APP_LOGIN' && handedOver.push(networkObj.id));
  const store = StoreManager.getStore();
  await act(async () => store.dispatch({ type: SessionActionTypes.VIEW_AS_GUEST, data: { userId: USER_GUEST } }));
  const school = { id: 'a', name: 'School a', ssoEnabled: true, ssoUrl: '/sso' };
  await act(async () => store.dispatch(switchNetworkItem(school, 'APP_REGISTER_DETAIL')));
  await waitForDebounce();
  await act(async () => store.dispatch({ type: SessionActionTypes.LOGOUT_SUCCESS, hasExpired: true, wasGuest: true }));
  expect(handedOver).toEqual(['a']);
});

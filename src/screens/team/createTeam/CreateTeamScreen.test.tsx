import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { headerBackOf, PageKeyContext } from '@/core/navigation/headerBack';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { invalidatePages } from '@/core/store/autoRefetch';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import type { CreateTeamVm } from './actions';
import { CreateTeamScreen } from './CreateTeamScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const VM: CreateTeamVm = {
  sid: { show: false },
  additionalInfo: { show: false },
  gameReminder: { allowGameReminder: true, memberRemindDays: 2 },
  phone: { show: true, value: '(201) 555-1234', carrierId: 1, allowSmsMessage: false },
  // There are no colors, so the form must not ask for one.
  teamColors: { show: true, teamColorList: null },
  promptFor: 'Team Name',
  canEditTeamName: true,
  defaultTeamName: '',
  showDivisionPreference: true,
  divisionList: ['Red', 'Blue', 'Gold'].map(name => ({ id: `${name} 1`, name })),
  showRankTeamColor: true,
  rankTeamColorList: ['Pink', 'Teal'].map(name => ({
    name,
    hexCode: name,
    blackFont: false,
    useImageBackground: false,
  })),
};

/** Opens the page. `sent` returns the requests that create the team, and `refuse` refuses the newest one. */
function open(vm: CreateTeamVm = VM) {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(vm));
  const post = jest
    .spyOn(ApiService, 'post')
    .mockReset()
    .mockImplementation(() => {});
  // The quiz page adds its result when it opens the form.
  const navParams = { schoolId: 'n1', leagueId: '31', divisionId: '0', quizResultId: 5, skipQuiz: false };
  const route = { key: 'form', params: { navParams } };
  render(
    <Provider store={store}>
      <PageKeyContext.Provider value={route.key}>
        <CreateTeamScreen route={route} />
      </PageKeyContext.Provider>
    </Provider>,
  );
  const sent = () => post.mock.calls.filter(([path]) => path === '/v3/me/teams/create');
  return { sent, refuse: (error: Partial<ApiError>) => act(() => sent().at(-1)![3]?.(error as ApiError)) };
}

const press = (name: string) => fireEvent.press(screen.getAllByRole('button', { name }).at(-1)!);
const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);
const choose = (list: string, option: string) => {
  fireEvent.press(screen.getByRole('combobox', { name: new RegExp(`^${list}`) }));
  fireEvent.press(screen.getByRole('option', { name: option }));
};

test('sends everything that the captain has entered, and the divisions and colors in their order', () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const { sent } = open({
    ...VM,
    waiver: { show: true, statement: '', content: '' },
    waiverQuestions: ['Can you swim?'],
    showEmail: true,
    sid: { show: true, label: 'Student ID' },
    additionalInfo: { show: true, label: 'Allergies' },
    showJerseyNumber: true,
    phone: { ...VM.phone, carrierList: [{ id: '7', name: 'Wave' }] },
    teamColors: { show: true, teamColorList: [{ hexCode: '#ff0000', nameText: 'Crimson' }] },
    enableCustomRegistrationQuestions: true,
    registrationQuestions: [{ id: 'q1', questionsTitle: 'Shirt?', type: 0 }],
  });
  fireEvent.press(screen.getByRole('checkbox')); // the terms
  type('Can you swim?', 'Yes');
  press('Next');
  press('Create Team');
  const problems = [
    'Please enter Team name .',
    'Please Enter Student ID',
    'Please enter email !',
    'Please select division preference.',
    '"Shirt?" question is not answered !',
    'Choose Team Color',
  ];
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: problems.join('\n') }));

  type('Team Name', 'Sharks');
  type('Email On File', 'ann@a.test');
  type('Student ID', 's5');
  type('Allergies', 'Nuts');
  type('Shirt?', 'Large');
  fireEvent(screen.getByLabelText('Auto-Accept Members'), 'valueChange', false);
  fireEvent(screen.getByLabelText('Looking For Free Agents'), 'valueChange', false);
  choose('Jersey Number', '8');
  choose('Remind Time', '3 Days Before Game');
  choose('Carrier', 'Wave');
  choose('Team Color', 'Crimson');
  fireEvent.press(screen.getByRole('checkbox')); // text messages
  for (const name of ['Red', 'Blue', 'Gold']) choose('Select Division', name);
  expect(screen.queryByRole('combobox', { name: 'Select Division' })).toBeNull();
  fireEvent.press(screen.getAllByRole('button', { name: 'Move Up' })[1]!); // Gold before Blue
  fireEvent.press(screen.getAllByRole('button', { name: 'Remove' })[0]!); // Red
  fireEvent.press(screen.getAllByRole('button', { name: 'Move Down' }).at(-1)!); // Teal before Pink
  press('Create Team');
  expect(sent()[0]![1]).toEqual({
    acceptTerms: true,
    waiverQuestionAnswerList: ['Yes'],
    digitalSignatureBase64: null,
    teamName: 'Sharks',
    teamEmail: 'ann@a.test',
    sid: 's5',
    additionInfo: 'Nuts',
    phone: '201-555-1234',
    registrationAnswers: [{ questionId: 'q1', answer: 'Large' }],
    autoAcceptRequst: false,
    lookForPlayers: false,
    jerseyNumber: '8',
    allowGameReminder: true,
    remindDays: 3,
    carrierId: 7,
    teamColor: '#ff0000',
    allowSMSMessage: true,
    divisionPreference: ['Gold 1', 'Blue 1'],
    teamColorRankList: ['Teal', 'Pink'],
    leagueId: '31',
    divisionId: '0',
    quizResultId: 5,
    isSkipQuiz: false,
    // The server expects these fields. The form doesn't ask for them.
    isAsChair: false,
    teamLogo: '',
    selectGroupId: '',
    select2ndGroupId: '',
  });
});

test('sends the colors that the league offers now, if the captain has not ranked them', () => {
  const form = { ...VM, showDivisionPreference: false, defaultTeamName: 'Sharks' };
  const { sent } = open(form);
  const rankTeamColorList = [VM.rankTeamColorList![1]!];
  jest
    .spyOn(ApiService, 'get')
    .mockImplementation((_path, _input, onSuccess) => onSuccess?.({ ...form, rankTeamColorList }));
  act(() => invalidatePages());
  expect(screen.queryByText('Pink')).toBeNull();
  press('Create Team');
  expect(sent()[0]![1]).toMatchObject({ teamColorRankList: ['Teal'], remindDays: 2 });
});

test('replaces the form with the new team, and opens the payment page when a fee is due', () => {
  const replace = jest.spyOn(NavigationService, 'replacePage').mockImplementation(() => {});
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const { refuse } = open({ ...VM, showDivisionPreference: false, defaultTeamName: 'Sharks' });
  press('Create Team');
  const url = encodeURIComponent('https://pay.test/?orderid=1&redirectPageType=TeamUnavailability&teamId=t9');
  refuse({ code: 141, data: url });
  expect(replace.mock.calls).toEqual([['form', 'APP_TEAM', { id: 't9', needReset: true }]]);
  const times = {
    routeName: 'APP_TEAM_TIME_PREFERENCE',
    needReset: true,
    routeParam: { teamId: 't9', needReset: true },
  };
  expect(navigate.mock.calls).toEqual([
    ['APP_ME_MAKE_PAYMENT', expect.objectContaining({ url, networkId: 'n1', successNavObj: times, failNavObj: times })],
  ]);
});

test('shows why the server refuses, and replaces the form with the team when it is created', () => {
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const navigate = jest
    .spyOn(NavigationService, 'replacePage')
    .mockReset()
    .mockImplementation(() => {});
  const { sent, refuse } = open({ ...VM, showDivisionPreference: false, defaultTeamName: 'Sharks' });
  press('Create Team');
  refuse({ code: 1, message: 'The division is full.' });
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: 'The division is full.' }));
  press('Create Team');
  act(() => sent()[1]![2]?.({ teamId: 't9' }));
  expect(navigate.mock.calls).toEqual([['form', 'APP_TEAM', { id: 't9', needReset: true }]]);
});

test('does not create a team again when it exists although the reply was lost', () => {
  jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const replace = jest
    .spyOn(NavigationService, 'replacePage')
    .mockReset()
    .mockImplementation(() => {});
  const { sent, refuse } = open({ ...VM, showDivisionPreference: false, defaultTeamName: 'Sharks' });
  const lost = { code: 1, message: 'No connection', isUnreachable: true };
  const get = jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, _onSuccess, onFailure) => {
    onFailure?.(lost);
  });
  press('Create Team');
  refuse(lost);
  const activeTeams = [{ teamId: 't9', teamName: 'Sharks', leagueId: 31 }];
  get.mockImplementation((_path, _input, onSuccess) => onSuccess?.({ activeTeams }));
  press('Create Team');
  const [path, search] = get.mock.lastCall!;
  expect([path, search]).toEqual(['/v3/members/getactiveteams', { memberId: 'm1', top: -1 }]);
  expect(sent()).toHaveLength(1);
  expect(replace.mock.calls).toEqual([['form', 'APP_TEAM', { id: 't9', needReset: true }]]);
});

test('shows that a fee is due after the form has closed, and opens the team when the form is sent again', () => {
  const toast = jest
    .spyOn(ToastHelper, 'danger')
    .mockReset()
    .mockImplementation(() => {});
  const replace = jest
    .spyOn(NavigationService, 'replacePage')
    .mockReset()
    .mockImplementation(() => {});
  const form = { ...VM, showDivisionPreference: false, defaultTeamName: 'Owls' };
  const { refuse } = open(form);
  press('Create Team');
  screen.unmount();
  refuse({ code: 141, message: 'A fee is due.', data: '' });
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: 'A fee is due.' }));

  const { sent } = open(form);
  const activeTeams = [{ teamId: 't9', teamName: 'Owls', leagueId: '31' }];
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.({ activeTeams }));
  press('Create Team');
  expect(sent()).toHaveLength(0);
  expect(replace.mock.calls).toEqual([['form', 'APP_TEAM', { id: 't9', needReset: true }]]);
});

test('after a refused student ID, the captain can send the form again or request another ID', () => {
  const sid = { show: false, label: 'Student ID', scope: 's' };
  const { sent, refuse } = open({ ...VM, sid, showDivisionPreference: false, defaultTeamName: 'Sharks' });
  press('Create Team');
  refuse({ code: 400, message: 'In use' });
  screen.getByText('Send SID Request');
  fireEvent.press(screen.getByText('Back'));
  press('Create Team');
  expect(sent()).toHaveLength(2);

  refuse({ code: 400, message: 'In use' });
  press('Send SID Request');
  fireEvent.changeText(screen.getByPlaceholderText('Please Enter Student ID'), '70002');
  press('Send SID Request');
  const [path, request] = jest.mocked(ApiService.post).mock.lastCall!;
  expect([path, request]).toEqual(['/me/sidrequests/send', { networkId: 'n1', scope: 's', value: '70002' }]);
});

test('returns to the waiver on Back, and keeps the entries', () => {
  open({ ...VM, waiver: { show: true, statement: '', content: '' } });
  fireEvent.press(screen.getAllByRole('checkbox')[0]!);
  press('Next');
  fireEvent.changeText(screen.getByLabelText('Team Name'), 'Sharks');
  act(() => headerBackOf('form')!());
  press('Next');
  expect(screen.getByLabelText('Team Name').props.value).toBe('Sharks');
});

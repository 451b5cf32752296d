import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { Icon } from '@/ui/kit';
import { InviteMemberScreen } from './InviteMemberScreen';

// The lists still run timers after their test has ended.
jest.useFakeTimers();

const MEMBERS = [{ id: 'm2', firstName: 'Pat', lastName: "O'Hara", email: 'pat@hill.test' }];
const REPLIES: Record<string, unknown> = {
  '/v3/me/teams/t1/caninvite': { returnValue: true },
  '/teams/t1': { network: { id: 'n1' } },
  '/v3/me/teams/t1/invitations': [],
  '/networks/n1/members/search': MEMBERS,
};
const NOBODY = {
  joinedMemberList: [],
  alreadyInvitedMemberList: [],
  unableJoinedDueToClosedMemberList: [],
  unableJoinedUnknowMemberErrorMessageList: [],
};

function open(replies = REPLIES) {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  const get = jest
    .spyOn(ApiService, 'get')
    .mockReset()
    .mockImplementation((path, _input, onSuccess) => onSuccess?.(replies[path]));
  const post = jest
    .spyOn(ApiService, 'post')
    .mockReset()
    .mockImplementation((path, _input, onSuccess) => void (path.includes('/common/') && onSuccess?.({})));
  render(
    <Provider store={store}>
      <InviteMemberScreen route={{ params: { navParams: { teamId: 't1' } } }} />
    </Provider>,
  );
  return { get, invited: () => post.mock.calls.filter(([path]) => path === '/v3/me/teams/t1/invite') };
}

function enter(text: string) {
  const field = screen.getByPlaceholderText(/Input email/);
  fireEvent.changeText(field, text);
  fireEvent(field, 'submitEditing');
}

test('searches for members, lists typed addresses, and keeps the list until everybody is invited', () => {
  const toasts = (['danger', 'success', 'warning'] as const).map(kind =>
    jest.spyOn(ToastHelper, kind).mockImplementation(() => {}),
  );
  const { get, invited } = open();
  enter(' pat ');
  expect(get).toHaveBeenCalledWith('/networks/n1/members/search', { q: 'pat' }, expect.anything(), expect.anything());
  const mark = () => screen.UNSAFE_getAllByType(Icon).at(-1)!.props.label;
  expect(mark()).toBe('Add');
  fireEvent.press(screen.getByText("Pat O'Hara"));
  expect(mark()).toBe('Remove');
  enter('ada@home.test');
  enter('ada@home.test');
  expect(toasts[2]).toHaveBeenCalledWith('You already add ada@home.test into the invite list');

  fireEvent.press(screen.getByText('Next'));
  fireEvent.changeText(screen.getByPlaceholderText(/Write an invitation/), 'Join us');
  fireEvent.press(screen.getByText('Send Invitations'));
  expect(invited()[0]![1]).toEqual({
    message: 'Join us',
    emails: ['pat@hill.test', 'ada@home.test'],
    url: '',
    emailType: -1,
  });
  act(() => invited()[0]![2]?.({ ...NOBODY, alreadyInvitedMemberList: ["Pat O\\'Hara"] }));
  expect(toasts[0]!.mock.lastCall![0]).toMatchObject({
    text: "Pat O'Hara has already been invited to join the team .",
  });
  screen.getByText('Send (2)');

  fireEvent.press(screen.getByText('Send Invitations'));
  act(() => invited()[1]![2]?.({ ...NOBODY, joinedMemberList: ['Ada'] }));
  screen.getByText('Send (0)');
  fireEvent.press(screen.getByText('Send Invitations'));
  expect(invited()).toHaveLength(2);

  // Somebody who is added while the invitations are being sent is invited with the next ones.
  const addMore = (email: string) => {
    fireEvent.press(screen.getByText('Add Members'));
    enter(email);
    fireEvent.press(screen.getByText('Next'));
  };
  addMore('bob@home.test');
  fireEvent.press(screen.getByText('Send Invitations'));
  addMore('eve@home.test');
  act(() => invited()[2]![2]?.({ ...NOBODY, joinedMemberList: ['Bob'] }));
  screen.getByText('Send (1)');
});

test('reloads the pending invitations when their tab opens, and keeps a half-typed name', () => {
  const { get } = open();
  fireEvent.changeText(screen.getByPlaceholderText(/Input email/), 'Pa');
  get.mockImplementation((path, _input, onSuccess) =>
    onSuccess?.(path.endsWith('/invitations') ? [{ id: 'i1', memberName: 'Kim Day', email: '' }] : REPLIES[path]),
  );
  act(() => void jest.advanceTimersByTime(60_000));
  fireEvent.press(screen.getByText('Pending (0)'));
  screen.getByText('Kim Day');
  fireEvent.press(screen.getByText('Add Members'));
  screen.getByDisplayValue('Pa');
});

test('sends a pending invitation again, and cancels another', () => {
  const invitations = [
    {
      id: 'i1',
      memberName: 'Kim Day',
      email: 'kim@home.test',
      invitedDate: '2030-05-06T15:30:00',
      isInvitedByEmail: true,
    },
    { id: 'i2', memberName: 'Pat Hill', email: 'pat@hill.test', invitedDate: null, isInvitedByEmail: false },
    // Without an account, only the address is known.
    { id: 'i3', memberName: 'eve@home.test', email: 'eve@home.test', invitedDate: null, isInvitedByEmail: true },
  ];
  open({ ...REPLIES, '/v3/me/teams/t1/invitations': invitations });
  fireEvent.press(screen.getByText('Pending (3)'));
  expect(screen.root).toHaveTextContent(/Kim Daykim@home\.test05\/06\/2030 3:30 PMResendCancelPat Hillpat@hill\.test/);
  expect(screen.root).toHaveTextContent(/ResendCanceleve@home\.testResendCancel$/);
  const lastPath = () => jest.mocked(ApiService.post).mock.lastCall![0];
  fireEvent.press(screen.getAllByText('Resend')[0]!);
  expect(lastPath()).toBe('/v3/me/teams/t1/invitations/resend?invitationId=i1&invitedByEmail=true');
  fireEvent.press(screen.getAllByText('Cancel')[1]!);
  expect(lastPath()).toBe('/v3/me/teams/t1/invitations/cancel?invitationId=i2&invitedByEmail=false');
});

test('shows the reason to a member who may not invite others', () => {
  open({ ...REPLIES, '/v3/me/teams/t1/caninvite': { returnValue: false, message: 'Ask your captain.' } });
  screen.getByText('Ask your captain.');
  expect(screen.queryByText('Add Members')).toBeNull();
});

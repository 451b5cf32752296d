import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import type { ApiError } from '@/core/api/ApiError';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { ToastHelper } from '@/core/ToastHelper';
import { PendingRequestsScreen } from './PendingRequestsScreen';

// The list uses timers that would still run after the test.
jest.useFakeTimers();

const item = (type: number, overrides: object) => ({ id: '7', type, mainEntityId: `e${type}`, ...overrides });
const GROUPS = [
  {
    type: 2,
    subject: 'Invitations',
    items: [item(2, { message: 'Join the Sharks', requestDate: '2026-03-05T09:00:00', viewed: true })],
  },
  { type: 1, subject: 'Requests', items: [item(1, { message: 'Ada asks' })] },
  {
    type: 15,
    subject: 'Forms',
    items: [item(15, { requestMemberName: 'Ben', mainEntityName: 'Health', isRequired: true })],
  },
];

function open(reply: object | null = { requestList: GROUPS }) {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  jest.spyOn(ApiService, 'get').mockImplementation((_path, _input, onSuccess) => onSuccess?.(reply));
  const post = jest
    .spyOn(ApiService, 'post')
    .mockReset()
    .mockImplementation(() => {});
  render(
    <Provider store={store}>
      <PendingRequestsScreen />
    </Provider>,
  );
  return (path: string) => post.mock.calls.find(call => call[0] === path);
}

const press = (name: string, index = 0) => fireEvent.press(screen.getAllByRole('button', { name })[index]!);

test('removes an answered request, but none of another type with the same ID', () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  const request = open();
  expect(request('/me/updaterequestviewstatus')![1]).toEqual({ 0: { id: '7', requestType: 1 } });

  expect(screen.root).toHaveTextContent(
    /InvitationsJoin the Sharks03\/05\/2026DenyConfirmRequestsAda asksDenyConfirmFormsBenHealthRequiredIgnoreView$/,
  );

  fireEvent.press(screen.getByText('Join the Sharks'));
  expect(navigate).toHaveBeenLastCalledWith('APP_TEAM', { id: 'e2' });
  press('Confirm');
  expect(navigate).toHaveBeenLastCalledWith('APP_TEAM_JOIN_TEAM', { teamId: 'e2' });
  press('Confirm', 1);
  act(() => request('/me/teamrequests/7/accept')![2]?.(null));
  expect(screen.queryByText('Requests')).toBeNull();
  screen.getByText('Join the Sharks');

  press('Deny');
  act(() => request('/me/teaminvitations/7/reject')![3]?.({ code: 1, message: '' } as ApiError));
  expect(toast).toHaveBeenCalledWith('Deny Request failed');
  press('Ignore');
  expect(request('/v3/me/ignoreformrequest')![1]).toEqual({ id: 'e15', requestType: 15 });
});

test('shows no requests after an empty reply, and accepts a form that has no subject', () => {
  open(null);
  screen.getByText('No pending requests');
  screen.unmount();

  const toast = jest.spyOn(ToastHelper, 'success').mockImplementation(() => {});
  const request = open({ requestList: [{ ...GROUPS[2]!, subject: null }] });
  const loads = jest.mocked(ApiService.get).mock.calls.length;
  press('View');
  expect(request('/v3/me/reviewformrequest')![1]).toEqual({ id: 'e15', requestType: 15 });
  act(() => request('/v3/me/reviewformrequest')![2]?.(null));
  expect(toast).toHaveBeenLastCalledWith('Request has been accepted.');
  expect(ApiService.get).toHaveBeenCalledTimes(loads + 1);
});

test.each([
  ['Confirm', 'accept', 'Request has been accepted.'],
  ['Deny', 'reject', 'Request has been denied.'],
])('"%s" answers only the chosen request of a player', (button, answer, message) => {
  const toast = jest.spyOn(ToastHelper, 'success').mockReset();
  const items = [item(1, { id: '8', message: 'Ada asks' }), item(1, { id: '9', message: 'Ben asks' })];
  const request = open({ requestList: [{ type: 1, subject: 'Requests', items }] });
  press(button, 1);
  expect(screen.getAllByRole('button', { busy: true })).toEqual([screen.getAllByRole('button', { name: button })[1]]);
  act(() => request(`/me/teamrequests/9/${answer}`)![2]?.(null));
  expect(toast.mock.calls).toEqual([[message]]);
  expect(screen.queryByText('Ben asks')).toBeNull();
  screen.getByText('Ada asks');
});

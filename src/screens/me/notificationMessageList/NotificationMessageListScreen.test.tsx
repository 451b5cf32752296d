import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ApiService } from '@/core/api/ApiService';
import { NavigationService } from '@/core/navigation/NavigationService';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import { answerAlert, calls, lastCall, openPage, press } from '@/testing/page';
import { NotificationMessageListScreen } from './NotificationMessageListScreen';

// The lists use timers that would still run after the test.
jest.useFakeTimers();

test("opens a message's page, and moves the message from unread to read", async () => {
  const store = StoreManager.getStore();
  act(() => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { userId: 'm1' } }));
  const message = (id: number, type: number, extraData: string) => ({
    id,
    type,
    extraData,
    message: `M${id}`,
    addedOn: `2026-03-0${id}T17:30:00`,
  });
  const messageList = [
    message(1, 1, '{"id":"c1"}'),
    message(2, 4, '{"networkId":"n1","messageHistoryId":9}'),
    message(3, 5, '{"id":3,"initiatorTeamId":"t1","acceptorTeamId":"t2"}'),
    message(4, 1, 'no JSON'),
  ];
  jest.spyOn(ApiService, 'post').mockImplementation((_path, _input, onSuccess) => onSuccess?.({ messageList }));
  const removals: string[] = [];
  jest.spyOn(ApiService, 'get').mockImplementation((path, _input, onSuccess) => {
    removals.push(path);
    onSuccess?.(null);
  });
  const open = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  render(
    <Provider store={store}>
      <NotificationMessageListScreen />
    </Provider>,
  );

  expect(screen.root).toHaveTextContent(/M1Mar 1, 2026, 5:30 PMM2Mar 2, 2026, 5:30 PMM3/);
  for (const { id } of messageList) fireEvent.press(screen.getByText(`M${id}`));
  expect(open.mock.calls).toEqual([
    ['APP_CONVERSATION_CHAT', { conversationId: 'c1' }],
    ['APP_NETWORK_VIEW_MC_MESSAGE', { networkId: 'n1', messageHistoryId: 9 }],
    ['APP_TEAM_CHALLENGE_TEAM', { action: 1, challengeId: 3, initiatorTeamId: 't1', acceptorTeamId: 't2' }],
    ['APP_ME_PENDING_REQUESTS'],
  ]);
  expect(removals[0]).toBe('/v3/me/1/removeapppushmessage');
  screen.getByText(/no any unread/);

  await act(async () => fireEvent.press(screen.getByText('read')));
  expect((await screen.findAllByText(/^M\d$/)).map(row => row.props.children)).toEqual(['M4', 'M3', 'M2', 'M1']);
});

test('can retry a failed load, and removes a message once when it is opened twice before the reply', async () => {
  await openPage(NotificationMessageListScreen);
  await lastCall('getapppushmessages').fail(1);
  await press('Try Again');
  await lastCall('getapppushmessages').succeed({ messageList: [{ id: 1, type: 0, message: 'M1', addedOn: '' }] });
  fireEvent.press(screen.getByText('M1'));
  fireEvent.press(screen.getByText('M1'));
  expect(calls.filter(({ path }) => path.endsWith('removeapppushmessage'))).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
  await act(async () => fireEvent.press(screen.getByText('read')));
  await press('Delete');
  await answerAlert('Confirm');
  screen.getByText(/no any read/);
});

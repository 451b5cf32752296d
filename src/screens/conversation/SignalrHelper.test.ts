import { SessionActionTypes } from '@/core/session/actionTypes';
import { CommonService } from '@/core/session/CommonService';
import { StoreManager } from '@/core/store/StoreManager';
import { hubConnection } from '@/platform/hubConnection';
import { connected } from './hubNotices';
import { SignalrHelper } from './SignalrHelper';

jest.useFakeTimers();
jest.mock('@/platform/hubConnection');

/** All connections so far, with functions that raise their events. */
const connections: { started?: () => void; lost?: () => void; stop: jest.Mock; receive: (text: string) => void }[] = [];
/** Ends the hub's newest call, as successful or as failed. */
let answer = (_isSent: boolean): void => {};
const invoke = jest.fn((..._call: string[]) => ({
  done: (done: () => void) => ({
    fail: (fail: () => void) => {
      answer = isSent => (isSent ? done : fail)();
    },
  }),
}));
jest.mocked(hubConnection).mockImplementation(async () => {
  const connection: (typeof connections)[number] = { stop: jest.fn(), receive: () => {} };
  const setHandler = (name: 'started' | 'lost' | 'receive') => (handler: any) => {
    connection[name] = handler;
  };
  connections.push(connection);
  return {
    createHubProxy: () => ({ invoke, on: (_event, handler) => setHandler('receive')(handler) }),
    start: () => ({ done: setHandler('started') }),
    stop: connection.stop,
    disconnected: setHandler('lost'),
  };
});
const requestToken = jest
  .spyOn(CommonService, 'generateSignalrAccessToken')
  .mockImplementation(onSuccess => onSuccess({ userId: 'm1', expiration: '1', userToken: 't' }));
const settle = () => jest.advanceTimersByTimeAsync(100_000);

test('reopens a lost connection a few times, and again for a new message or when online again', async () => {
  SignalrHelper.initialize();
  SignalrHelper.reconnect();
  await settle();
  expect(connections).toHaveLength(1);
  SignalrHelper.notify('Typing', 'c1');
  connections[0]!.started!();
  SignalrHelper.notify('Typing', 'c1');
  expect(invoke.mock.calls).toEqual([['NotifyConversationMessageTyping', 'c1']]);

  const loseAll = async () => {
    for (let time = 0; time < 8; time++) {
      connections.at(-1)!.lost!();
      await settle();
    }
  };
  await loseAll();
  SignalrHelper.notify('Typing', 'c1');
  await settle();
  expect(connections).toHaveLength(6);
  SignalrHelper.notify('Added', 'c1', '41', 'Hi');
  await settle();
  expect(connections).toHaveLength(7);
  await loseAll();
  expect(connections).toHaveLength(12);
  expect(invoke).toHaveBeenCalledTimes(1);

  const store = StoreManager.getStore();
  const dispatch = jest.spyOn(store, 'dispatch');
  store.dispatch({ type: SessionActionTypes.CONNECTION_CHANGED, isConnected: true });
  await settle();
  expect(connections).toHaveLength(13);
  connections[12]!.started!();
  // Pages load the messages that they have missed, and the pending notice is sent.
  expect(dispatch).toHaveBeenLastCalledWith(connected());
  dispatch.mockRestore();
  expect(invoke.mock.lastCall).toEqual(['NotifyConversationMessageAdded', 'c1', '41', 'Hi']);
  answer(true);
});

test('sends all notices in order, even after the pages have closed', async () => {
  const sentIds = () => invoke.mock.calls.map(([, , id]) => id);
  invoke.mockClear();
  SignalrHelper.notify('Added', 'c1', '42', 'Hi');
  SignalrHelper.notify('Removed', 'c1', '42');
  answer(false);
  await settle();
  SignalrHelper.attemptStop();
  expect(connections.at(-1)!.stop).not.toHaveBeenCalled();
  answer(true);
  answer(true);
  expect(sentIds()).toEqual(['42', '42', '42']);
  expect(connections.at(-1)!.stop).toHaveBeenCalled();

  SignalrHelper.notify('Added', 'c1', '43', 'Late reply');
  await settle();
  connections.at(-1)!.started!();
  expect(sentIds().at(-1)).toBe('43');
  SignalrHelper.initialize();
  answer(true);
  expect(connections.at(-1)!.stop).not.toHaveBeenCalled();
});

test('ignores messages and tokens that arrive after the connection was stopped', async () => {
  const dispatch = jest.spyOn(StoreManager.getStore(), 'dispatch');
  const last = connections.at(-1)!;
  last.receive('no JSON');
  expect(dispatch).not.toHaveBeenCalled();
  last.receive('{"conversationId":"c1"}');
  expect(dispatch).toHaveBeenCalledTimes(1);
  last.stop.mockImplementation(() => {
    throw new Error('It was connecting.');
  });
  SignalrHelper.attemptStop();
  expect(last.stop).toHaveBeenCalled();
  last.receive('{"conversationId":"c1"}');
  last.lost!();
  expect(dispatch).toHaveBeenCalledTimes(1);

  const count = connections.length;
  let reply = () => {};
  requestToken.mockImplementationOnce(onSuccess => {
    reply = () => onSuccess({ userId: 'm1', expiration: '1', userToken: 't' });
  });
  SignalrHelper.initialize();
  SignalrHelper.attemptStop();
  reply();
  await settle();
  expect(connections.slice(count).some(({ started }) => started)).toBe(false);
});

import { SessionActionTypes } from '@/core/session/actionTypes';
import { CommonService } from '@/core/session/CommonService';
import { StoreManager } from '@/core/store/StoreManager';
import { hubConnection } from '@/platform/hubConnection';
import { reconnected } from './hubNotices';
import { SignalrHelper } from './SignalrHelper';

jest.useFakeTimers();
jest.mock('@/platform/hubConnection');

/** Every connection that was made, with what the test can make happen on it. */
const connections: { started?: () => void; lost?: () => void; stop: jest.Mock; tell: (text: string) => void }[] = [];
/** Ends the newest call of the hub. */
let answer = (_isTold: boolean): void => {};
const invoke = jest.fn((..._call: string[]) => ({
  done: (done: () => void) => ({
    fail: (fail: () => void) => {
      answer = isTold => (isTold ? done : fail)();
    },
  }),
}));
jest.mocked(hubConnection).mockImplementation(async () => {
  const connection: (typeof connections)[number] = { stop: jest.fn(), tell: () => {} };
  const keep = (name: 'started' | 'lost' | 'tell') => (handler: any) => {
    connection[name] = handler;
  };
  connections.push(connection);
  return {
    createHubProxy: () => ({ invoke, on: (_event, handler) => keep('tell')(handler) }),
    start: () => ({ done: keep('started') }),
    stop: connection.stop,
    disconnected: keep('lost'),
  };
});
const askToken = jest
  .spyOn(CommonService, 'generateSignalrAccessToken')
  .mockImplementation(onSuccess => onSuccess({ userId: 'm1', expiration: '1', userToken: 't' }));
const settle = () => jest.advanceTimersByTimeAsync(100_000);

test('a lost connection is opened again a few times in a row, and anew when the server may be there again', async () => {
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
  // what was missed meanwhile is fetched, and what others missed is told
  expect(dispatch).toHaveBeenLastCalledWith(reconnected());
  dispatch.mockRestore();
  expect(invoke.mock.lastCall).toEqual(['NotifyConversationMessageAdded', 'c1', '41', 'Hi']);
  answer(true);
});

test('others hear of everything, in order, also once the pages are closed', async () => {
  const told = () => invoke.mock.calls.map(([, , id]) => id);
  invoke.mockClear();
  SignalrHelper.notify('Added', 'c1', '42', 'Hi');
  SignalrHelper.notify('Removed', 'c1', '42');
  answer(false);
  await settle();
  SignalrHelper.attemptStop();
  expect(connections.at(-1)!.stop).not.toHaveBeenCalled();
  answer(true);
  answer(true);
  expect(told()).toEqual(['42', '42', '42']);
  expect(connections.at(-1)!.stop).toHaveBeenCalled();

  SignalrHelper.notify('Added', 'c1', '43', 'Late reply');
  await settle();
  connections.at(-1)!.started!();
  expect(told().at(-1)).toBe('43');
  SignalrHelper.initialize();
  answer(true);
  expect(connections.at(-1)!.stop).not.toHaveBeenCalled();
});

test('nothing of it outlives the stop, not even a token that comes too late', async () => {
  const dispatch = jest.spyOn(StoreManager.getStore(), 'dispatch');
  const last = connections.at(-1)!;
  last.tell('no JSON');
  expect(dispatch).not.toHaveBeenCalled();
  last.tell('{"conversationId":"c1"}');
  expect(dispatch).toHaveBeenCalledTimes(1);
  last.stop.mockImplementation(() => {
    throw new Error('It was connecting.');
  });
  SignalrHelper.attemptStop();
  expect(last.stop).toHaveBeenCalled();
  last.tell('{"conversationId":"c1"}');
  last.lost!();
  expect(dispatch).toHaveBeenCalledTimes(1);

  const count = connections.length;
  let reply = () => {};
  askToken.mockImplementationOnce(onSuccess => {
    reply = () => onSuccess({ userId: 'm1', expiration: '1', userToken: 't' });
  });
  SignalrHelper.initialize();
  SignalrHelper.attemptStop();
  reply();
  await settle();
  expect(connections.slice(count).some(({ started }) => started)).toBe(false);
});

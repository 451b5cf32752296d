import { request } from 'node:http';
import { hubConnection } from '../../src/platform/hubConnection';
import { TestClient } from '../testClient';

/** The part of `XMLHttpRequest` that the hub's client uses. */
class PhoneRequest {
  withCredentials = false;
  readyState = 0;
  status = 0;
  responseText = '';
  onreadystatechange?: () => void;
  private call?: ReturnType<typeof request>;
  private target: [string, string] = ['', ''];
  private headers: Record<string, string> = {};
  open(...how: [string, string]) {
    this.target = how;
  }
  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }
  abort = () => this.call?.destroy();
  send(body = '') {
    const [method, address] = this.target;
    this.call = request(address, { method, headers: this.headers }, async reply => {
      for await (const chunk of reply) this.responseText += chunk;
      this.status = reply.statusCode!;
      this.readyState = 4;
      this.onreadystatechange?.();
    });
    this.call.on('error', () => {}).end(body);
  }
}
const { setTimeout } = globalThis;
Object.assign(globalThis, {
  XMLHttpRequest: PhoneRequest,
  WebSocket: undefined,
  // The hub's client doesn't clear all its timers. `unref` lets the test process end without them.
  setTimeout: (...timer: Parameters<typeof setTimeout>) => setTimeout(...timer).unref(),
});

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

test('notifies other members of a message only when its author announces it', async () => {
  const connect = async (email: string) => {
    const authorization = await client.bearerOf(email);
    const token = (await client.call('GET', '/v3/me/generatesignalraccesstoken', authorization)).body.data;
    const connection = await hubConnection(client.url, token);
    const hub = connection.createHubProxy('conversationHub');
    const received: any[] = [];
    let onReceived = () => {};
    for (const event of ['addCoversationMessageToPage', 'removeCoversationMessageFromPage']) {
      hub.on(event, text => {
        received.push(JSON.parse(text));
        onReceived();
      });
    }
    await new Promise<void>(resolve => connection.start({ withCredentials: false }).done(resolve));
    const nextMessage = () => new Promise<void>(resolve => (onReceived = resolve));
    return { authorization, connection, hub, received, nextMessage };
  };
  const [member, captain] = [await connect('member@demo.test'), await connect('captain@demo.test')];

  const message = { conversationId: 'c1', messageText: 'Hi' };
  const { body } = await client.call('POST', '/v3/conversation/addnewmessage', member.authorization, message);
  const { messageId } = body.data.conversationList[0].messagesList[0];
  const arrival = captain.nextMessage();
  captain.hub.invoke('NotifyConversationMessageAdded', 'c1', messageId, 'Not mine');
  member.hub.invoke('NotifyConversationMessageAdded', 'c1', messageId, 'Something else');
  await arrival;
  expect(captain.received).toMatchObject([{ conversationId: 'c1', messageId, message: 'Hi', isFromOthers: true }]);
  expect(member.received).toEqual([]);
  for (const { connection } of [member, captain]) connection.stop();
});

test("notifies a member's other devices, and sends lost notices again", async () => {
  const authorization = await client.bearerOf('member@demo.test');
  const token = (await client.call('GET', '/v3/me/generatesignalraccesstoken', authorization)).body.data;
  const device = async () => {
    const callHub = async (method: 'GET' | 'POST', action: string, fields: object = {}) => {
      const query = new URLSearchParams({ ...token, ...fields });
      return (await client.call(method, `/signalr/${action}?${query}`)).body;
    };
    const connectionToken = (await callHub('GET', 'negotiate')).ConnectionToken;
    return (action: string, fields: object) => callHub('POST', action, { connectionToken, ...fields });
  };
  const [first, second] = [await device(), await device()];
  const message = { conversationId: 'c1', messageText: 'From here' };
  const { body } = await client.call('POST', '/v3/conversation/addnewmessage', authorization, message);
  const { messageId } = body.data.conversationList[0].messagesList[0];
  const call = { M: 'NotifyConversationMessageAdded', A: ['c1', messageId], I: 0 };
  await first('send', { data: JSON.stringify(call) });

  const received = await second('poll', { messageId: '0' });
  expect(JSON.parse(received.M[0].A[0])).toMatchObject({ messageId, isFromOthers: false });
  expect(await second('reconnect', { messageId: '0' })).toEqual(received);
  expect((await second('reconnect', { messageId: received.C })).M).toEqual([]);
  expect((await first('reconnect', { messageId: '0' })).M).toEqual([]);
});

import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

test('shows a conversation only to its participants, and lets only the author delete a message', async () => {
  const [member, captain, staff] = await Promise.all(
    ['member', 'captain', 'staff'].map(name => client.bearerOf(`${name}@demo.test`)),
  );
  const post = async (path: string, authorization?: string, input: object = {}) =>
    (await client.call('POST', `/v3/conversation/${path}`, authorization, input)).body;
  const read = async (id: string, authorization?: string) =>
    (await client.call('GET', `/v3/conversation/${id}/detail?top=2`, authorization)).body;

  expect((await read('c1', staff)).isDone).toBe(false);
  const { data } = await read('c1', captain);
  expect(data).toMatchObject({ totalMessagesCount: 4, subject: 'Game night' });
  const block = data.messagesDic.at(-1).conversationList.at(-1);
  expect(block.createdOn.dateTime).toMatch(/[+-]\d\d:\d\d$/);
  const [last] = block.messagesList;
  expect((await post(`removemessage?messageId=${last.messageId}`, member)).isDone).toBe(false);

  const MemberList = [{ id: 'm2' }];
  const ConversationBasicVO = { Subject: 'Subject', MessageBody: 'Hi', Type: 0, MemberList };
  const { conversationId } = (await post('createconversation', member, { ConversationBasicVO })).data;
  expect((await post(`${conversationId}/removemember?memberId=m1`, captain)).isDone).toBe(false);
  await post(`${conversationId}/updatesubject?newSubject=${encodeURIComponent('A & B + C')}`, captain);
  expect((await read(conversationId, member)).data.subject).toBe('A & B + C');
  await post(`${conversationId}/removemember?memberId=m2`, member);
  expect((await read(conversationId, captain)).isDone).toBe(false);
});

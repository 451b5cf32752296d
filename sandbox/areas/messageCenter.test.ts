import { DEMO_SCHOOL_ID } from '../school';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

test('what the staff send reaches whom they mean, and nobody else', async () => {
  const [staff, member, captain] = await Promise.all(
    ['staff', 'member', 'captain'].map(name => client.bearerOf(`${name}@demo.test`)),
  );
  const post = async (path: string, authorization: string | undefined, input: object) =>
    (await client.call('POST', path, authorization, input)).body;
  const center = (action: string, input: object, authorization = staff) =>
    post(`/v4/networks/messagecenter/${action}`, authorization, input);
  const open = { schoolID: DEMO_SCHOOL_ID, category: 'all', yearSeason: 'all', sportsId: 'all' };

  expect((await center('alltab/addtolist', { searchAllFilterVO: open }, member)).isDone).toBe(false);
  const everybody = (await center('alltab/addtolist', { searchAllFilterVO: open })).data;
  const { data: basketball } = await center('alltab/addtolist', { searchAllFilterVO: { ...open, sportsId: 's1' } });
  expect(basketball.count).toBeGreaterThan(10);
  expect(basketball.count).toBeLessThan(everybody.count);

  const message = { schoolID: DEMO_SCHOOL_ID, subject: 'Hello', messageBody: 'Hi', sendPushNotification: true };
  expect((await center('send', { ...message, recipientsList: [] })).isDone).toBe(false);
  const messagehistoryID = (await center('generatehistoryid', { networkId: DEMO_SCHOOL_ID })).data;
  const sent = { ...message, messagehistoryID, recipientsList: [everybody], excludedMembers: 'm2' };
  expect((await center('send', sent)).isDone).toBe(true);
  const view = { entityId: DEMO_SCHOOL_ID, messageHistoryId: messagehistoryID };
  const read = (reader?: string) => post('/v3/views/mobile/network/viewmessagehistory', reader, view);
  expect((await read(member)).data.viewModel).toMatchObject({ subject: 'Hello', canReply: true });
  expect((await read(captain)).isDone).toBe(false);
});

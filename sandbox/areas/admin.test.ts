/** @jest-environment node */
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('shows offline problem reports only to administrators, and applies replayed edits once', async () => {
  const [official, admin] = [await client.bearerOf('official@demo.test'), await client.bearerOf('admin@demo.test')];
  const search = (who: string) => client.call('GET', '/v3/admin/offlinereport/search?email=OFFICIAL@', who);
  expect((await search(official)).body.code).toBe(-2);
  const [report] = (await search(admin)).body.data;
  expect(report).toMatchObject({ memberEmail: 'official@demo.test', entityType: 0 });

  const { apiUrl, jsonData } = JSON.parse(report.pendingTaskJson)['GAME TASK'].queueList[0].data.replayData;
  const { body } = await client.call('GET', `/v3/admin/loginUser?memberId=${report.memberId}`, admin);
  const asOfficial = `Bearer ${body.data.authorization.accessToken}`;
  const replay = async (who: string) => (await client.call('POST', `/${apiUrl}`, who, jsonData)).body.data?.team1Score;
  const score = Number(await replay(asOfficial));
  expect(Number(await replay(asOfficial))).toBe(score);
  expect(Number(await replay(official))).toBe(score);

  const remove = (who: string) => client.call('POST', `/v3/admin/offlinereport/delete?id=${report.id}`, who);
  expect((await remove(official)).body.code).toBe(-2);
  expect((await remove(admin)).body.isDone).toBe(true);
  expect((await search(admin)).body.data).toBeNull();
});

/** @jest-environment node */
import { db } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('filters a search by the offered options, and refuses a search before the sign-in', async () => {
  const member = await client.bearerOf('member@demo.test');
  const post = async (path: string, input: object, caller = member) =>
    (await client.call('POST', `/v3/search/${path}`, caller, input)).body;
  const [, own] = (await post('getfilter', { type: 5 })).data;
  const [all, sport] = (await post('getfilter', { type: 4, id: own.value })).data;
  expect(all.value).toBe('');

  const found = await post('quicksearch', { searchType: 2, text: '', sportId: sport.value, pageNdx: 1 });
  expect(found.data).toHaveLength(10);
  const sportOf = (teamId: string) => db.leagues.get(db.teams.get(teamId).leagueId).sportId;
  expect(new Set(found.data.map((item: any) => sportOf(item.key)))).toEqual(new Set([sport.value]));
  expect((await post('quicksearch', { searchType: 1, text: 'a' }, TestClient.CLIENT_AUTHORIZATION)).isDone).toBe(false);
});

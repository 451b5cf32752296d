/** @jest-environment node */
import { DEMO_SCHOOL_ID, freeAgentsOf, school } from '../school';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const tabOf = async (authorization: string, id: string, tab: string) => {
  const input = { entityId: id, entityType: 'league', view: tab };
  return (await client.call('POST', `/v5/views/mobile/leagues/default/${tab}`, authorization, input)).body;
};

it('ranks the teams by the games that were played', async () => {
  const member = await client.bearerOf('member@demo.test');
  const { leagueStandings } = (await tabOf(member, 'l1', 'standings@league')).data.viewModel;
  const rowsOf = (id: string): string[] =>
    leagueStandings.leagueTeamsStandings.find((column: any) => column.header.id === id).rows;
  const [wins, losses] = [rowsOf('W'), rowsOf('L')].map(rows => rows.map(Number)) as [number[], number[]];
  const played = school.games.where(({ leagueId, status, type }) => leagueId === 'l1' && status === 2 && type === 0);
  expect(wins).toEqual([...wins].sort((one, other) => other - one));
  expect(wins.reduce((sum, count) => sum + count, 0)).toBe(played.length);
  expect(losses.reduce((sum, count) => sum + count, 0)).toBe(played.length);
  expect(rowsOf('Name')).toHaveLength(12);
});

it('keeps free agents from guests, and their listing in the hands of the staff', async () => {
  const { body } = await client.call('POST', `/v3/members/loginasguest?networkId=${DEMO_SCHOOL_ID}`);
  const guest = `Bearer ${body.data.authorization.accessToken}`;
  expect((await tabOf(guest, 'l4', 'schedule')).isDone).toBe(true);
  expect((await tabOf(guest, 'l4', 'freeagents')).code).toBe(-1);

  const [member, staff] = [await client.bearerOf('member@demo.test'), await client.bearerOf('staff@demo.test')];
  const [agent] = freeAgentsOf('l4');
  const remove = async (who: string, leagueId: string) =>
    (await client.call('POST', '/v3/leagues/deletefreeagent', who, { leagueId, freeAgentId: agent!.id })).body.isDone;
  const pay = async (who: string) =>
    (await client.call('POST', '/v3/leagues/payunpayfreeagent', who, { paid: true, freeAgentId: agent!.id })).body;
  expect([await remove(member, 'l4'), (await pay(member)).isDone]).toEqual([false, false]);
  expect(freeAgentsOf('l4')).toContain(agent);
  await pay(staff);
  expect(agent!.hasPaid).toBe(true);
  expect([await remove(staff, 'l4'), await remove(staff, 'l4')]).toEqual([true, true]);
  expect(freeAgentsOf('l4')).not.toContain(agent);
});

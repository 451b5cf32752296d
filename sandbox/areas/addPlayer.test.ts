/** @jest-environment node */
import { playerOf } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('refuses a captain who adds a player, and lets the staff add even one whom the league would refuse', async () => {
  const [staff, captain] = [await client.bearerOf('staff@demo.test'), await client.bearerOf('captain@demo.test')];
  const add = async (who: string, ignoreRestrictions: boolean) => {
    const players = [{ memberId: 'm2', waiverOption: 0, jerseyNumber: '9' }];
    return (await client.call('POST', '/v3/teams/t3/players/add', who, { players, ignoreRestrictions })).body;
  };
  expect((await add(captain, true)).code).toBe(-2);
  expect((await add(staff, false)).data.notAllowJoinPlayers).toHaveLength(1);
  expect(playerOf('m2', 't3')).toBeUndefined();
  expect((await add(staff, true)).data.notAllowJoinPlayers).toBeNull();
  expect(playerOf('m2', 't3')).toMatchObject({ isConfirmed: true, jerseyNumber: '9' });
});

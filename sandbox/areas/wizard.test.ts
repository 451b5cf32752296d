/** @jest-environment node */
import { TestClient } from '../testClient';

/**
 * All cases share one client, started once, so they run against the same data. They only ask
 * questions and create nothing.
 */
const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

/**
 * Reduces an answer to one value: true if the step is allowed, otherwise the code of the refusal,
 * because returnValue is false then.
 */
const checkAccess = async (path: string) => {
  const member = await client.bearerOf('member@demo.test');
  const { returnValue, code } = (await client.call('GET', path, member)).body.data;
  return returnValue || code;
};

// The first entry of a row only fills in the test's name.
it.each([
  ['a division that takes teams', '/me/teams/cancreate?league=l1&division=l1d1', true],
  ['a league without divisions', '/me/teams/cancreate?league=l14&division=', true],
  ['a full league', '/me/teams/cancreate?league=l4&division=l4d1', 120],
  ['the waitlist of a full league', '/me/teams/cancreate?league=l4&division=0', true],
  ['a closed league', '/me/teams/cancreate?league=l2&division=', 123],
  ['the member’s own team', '/v3/me/teams/t1/canjoin', 125],
  ['another team', '/v3/me/teams/t2/canjoin', true],
])('checks whether the member can join %s', async (_place, path, answer) =>
  expect(await checkAccess(path)).toBe(answer),
);

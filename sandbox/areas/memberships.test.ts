/** @jest-environment node */
import { memberInfoOf, requestOf } from '../../src/screens/me/completeInfo/memberInfo';
import { asDate, db } from '../db';
import type { SchoolMembership } from '../db/records';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it.each(['member', 'captain', 'official'])('keeps all data when the %s sends an unchanged form', async who => {
  const bearer = await client.bearerOf(`${who}@demo.test`);
  const load = async () =>
    (await client.call('POST', '/v3/views/mobile/me/getcompleteinfo', bearer, {})).body.data.completeInfoVm;
  const stored = () =>
    db.members.where(({ email }) => email.startsWith(who)).map(one => [one.gender, asDate(one.birthDate)]);
  const [form, before] = [await load(), stored()];
  const untouched = requestOf(form, memberInfoOf(form));
  expect((await client.call('POST', '/v3/me/completeinfo', bearer, untouched)).body.isDone).toBe(true);
  expect([await load(), stored()]).toEqual([form, before]);

  const unknown = { ...untouched, nonBinary: false, gender: 'Male' };
  expect((await client.call('POST', '/v3/me/completeinfo', bearer, unknown)).body.isDone).toBe(false);
});

it('stores a form that is sent twice only for the school that asked for it', async () => {
  const bearer = await client.bearerOf('member@demo.test');
  const [first, second] = db.members.get('m1').memberships as [SchoolMembership, SchoolMembership];
  second.affiliation = '';
  const { body } = await client.call('POST', '/v3/views/mobile/me/getcompleteinfo', bearer, {});
  const form = body.data.completeInfoVm;
  const sent = requestOf(form, { ...memberInfoOf(form), affiliationId: 'Alumni' });
  for (let time = 0; time < 2; time++) await client.call('POST', '/v3/me/completeinfo', bearer, sent);
  expect([first.affiliation, second.affiliation]).toEqual(['Student', 'Alumni']);
});

/** @jest-environment node */
import { passwordDigest } from '../src/core/passwordDigest';
import { addMember, db, memberByEmail, rosterOf } from './db';
import type { Member } from './db/records';
import { mails } from './mails';
import { SITE_URL } from './site';
import { TestClient } from './testClient';

/** Tests what other students must not be able to see or do. */
const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

const post = async (path: string, authorization: string, input: object = {}) =>
  (await client.call('POST', path, authorization, input)).body;
const bearer = ({ accessToken }: { accessToken: string }) => `Bearer ${accessToken}`;

describe('server', () => {
  /**
   * Signs a user in on two devices. `whereSignedIn` tells for each device whether its access and refresh tokens still
   * work.
   */
  async function signInTwice(email: string, password?: string) {
    const signIn = () =>
      password
        ? client
            .call('POST', '/v3/members/login', undefined, { email, password: passwordDigest(password) })
            .then(({ body }) => body.data.authorization)
        : client.signIn(email).then(({ authorization }) => authorization);
    const devices = [await signIn(), await signIn()];
    const isSignedIn = async ({ accessToken, refreshToken }: any) => {
      const { status } = await client.call('GET', '/v3/me/leftsidebar', `Bearer ${accessToken}`);
      const form = `grant_type=refresh_token&refresh_token=${refreshToken}`;
      const renewed = await client.call('POST', '/OAuth/Token.ashx', undefined, form);
      expect(renewed.status === 200).toBe(status === 200);
      return status === 200;
    };
    return { authorization: bearer(devices[0]), whereSignedIn: () => Promise.all(devices.map(isSignedIn)) };
  }

  it('revokes only the tokens of one device after a sign-out there, even if it is repeated', async () => {
    const { authorization, whereSignedIn } = await signInTwice('member@demo.test');
    for (let time = 0; time < 2; time++) {
      const { body } = await client.call('GET', '/v3/me/unregisterappsubscription', authorization);
      expect(body.isDone).toBe(true);
    }
    expect(await whereSignedIn()).toEqual([false, true]);
  });

  it("revokes other devices' tokens after a password change, and all tokens after a reset or a deletion", async () => {
    const email = 'leaver@demo.test';
    addMember({ firstName: 'Lea', lastName: 'Ver', email, passwordHash: null });
    const reset = async (password: string) => {
      await client.call('POST', '/v2/members/forgotpassword', undefined, { email });
      const { pathname, searchParams } = new URL(mails[0]!.link);
      const form = { 'content-type': 'application/x-www-form-urlencoded' };
      await client.send('POST', pathname, form, `${searchParams}&password=${password}`);
    };
    await reset('abcdefg1');
    const first = await signInTwice(email, 'abcdefg1');
    const change = { oldPassword: passwordDigest('abcdefg1'), newPassword: 'abcdefg2', confirmPassword: 'abcdefg2' };
    expect((await post('/v3/me/changepassword', first.authorization, change)).isDone).toBe(true);
    expect(await first.whereSignedIn()).toEqual([true, false]);

    const second = await signInTwice(email, 'abcdefg2');
    await reset('abcdefg3');
    expect(await second.whereSignedIn()).toEqual([false, false]);

    const third = await signInTwice(email, 'abcdefg3');
    expect((await post('/v4/me/deleteme', third.authorization)).isDone).toBe(true);
    expect(await third.whereSignedIn()).toEqual([false, false]);
  });

  it('accepts hub tokens only for the hub, and API tokens only for the API', async () => {
    const own = await client.bearerOf('member@demo.test');
    const { userId, userToken } = (await client.call('GET', '/v3/me/generatesignalraccesstoken', own)).body.data;
    const negotiate = (token: string) =>
      client.call('GET', `/signalr/negotiate?userId=${userId}&userToken=${token}`).then(({ status }) => status);
    expect(await negotiate(userToken)).toBe(200);
    expect(await negotiate(own.slice('Bearer '.length))).toBe(403);
    expect((await client.call('GET', '/v3/me/leftsidebar', `Bearer ${userToken}`)).status).toBe(403);
  });
});

it('uses its own address in mailed links when the request names another host', async () => {
  const headers = {
    host: 'elsewhere.test',
    authorization: TestClient.CLIENT_AUTHORIZATION,
    'content-type': 'application/json',
  };
  await client.send('POST', '/members/sendloginlink', headers, '{"email":"captain@demo.test"}');
  expect(new URL(mails[0]!.link).origin).toBe(SITE_URL);
});

it("shows contact data only to the member, the school's staff and viewers whom the profile allows", async () => {
  const member = memberByEmail('member@demo.test')!;
  const add = (name: string, memberships: Member['memberships']) =>
    addMember({
      firstName: name,
      lastName: name,
      email: `${name}@demo.test`,
      passwordHash: member.passwordHash,
      memberships,
    });
  add('schoolmate', [member.memberships[0]!]);
  add('stranger', []);

  const own = await client.bearerOf('member@demo.test');
  const viewers = ['member', 'staff', 'captain', 'schoolmate', 'stranger'];
  const who = await Promise.all(viewers.map(name => client.bearerOf(`${name}@demo.test`)));
  const admitted: Record<number, string[]> = {};
  for (const profileType of [0, 1, 2, 3]) {
    await post('/v3/me/changeprofiletype', own, { profileType });
    const shown = await Promise.all(
      who.map(viewer => post('/v3/views/mobile/members/getTeamPlayerInfo', viewer, { entityId: member.id })),
    );
    const infos = shown.map(({ data }) => data.playerInfoVm.playerInfo);
    for (const { email, cellPhone, birthDate } of infos)
      expect(!!email === !!cellPhone && !!email === !!birthDate).toBe(true);
    admitted[profileType] = viewers.filter((_name, place) => infos[place].email);
  }
  expect(admitted).toEqual({
    0: viewers,
    1: ['member', 'staff', 'captain'],
    2: ['member', 'staff', 'captain', 'schoolmate'],
    3: ['member', 'staff'],
  });
});

it('sends student IDs only to users who can edit the game', async () => {
  const official = memberByEmail('official@demo.test')!;
  const game = db.games.where(({ officialIds, team1Id }) => officialIds.includes(official.id) && !!team1Id)[0]!;
  const idsFor = async (name: string) => {
    const own = await client.bearerOf(`${name}@demo.test`);
    const { data } = await post('/v3/views/mobile/games/editgamescore', own, {
      entityId: game.id,
      gameType: game.type,
    });
    return data.editGameScoreVm.team1GameMembers.filter(({ studentId }: any) => studentId).length;
  };
  const roster = rosterOf(game.team1Id).length;
  expect(await Promise.all(['official', 'staff', 'member'].map(idsFor))).toEqual([roster, roster, 0]);
});

it('refuses to load a tab with the name of a built-in JavaScript property', async () => {
  const own = await client.bearerOf('member@demo.test');
  const team = db.teams.all[0]!;
  const { body } = await client.call('GET', `/v3/views/mobile/teams/default/constructor?id=${team.id}`, own);
  expect(body).toMatchObject({ isDone: false, message: 'This tab does not exist.' });
});

/** @jest-environment node */
import { db, paymentsOf, playerOf } from '../db';
import { TestClient } from '../testClient';

/**
 * All tests share this client and the records in db. What one test changes stays for the next, so
 * temporary changes have to be undone.
 */
const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

/**
 * Posts as the member m1 and returns only the reply's body. For other accounts, the tests call the
 * client directly.
 */
const post = async (path: string, input: object) =>
  (await client.call('POST', path, await client.bearerOf('member@demo.test'), input)).body;

it('creates a team only once, and books the payment of its fee', async () => {
  // One team is deleted first: the new team must still not get the ID of an existing one.
  db.teams.remove('t2');
  const count = db.teams.all.length;
  const team = { leagueId: 'l14', divisionId: '', teamName: 'Sharks', acceptTerms: true, actionGuid: 'a' };
  // Refused terms must leave no team behind: the count below allows for one new team over all
  // three calls.
  expect((await post('/v3/me/teams/create', { ...team, acceptTerms: false })).isDone).toBe(false);
  const refusal = await post('/v3/me/teams/create', team);
  // The fee makes even the successful call a refusal with code 141, though the team is stored. The
  // identical second call has to give the same reply and create nothing.
  expect(refusal).toMatchObject({ isDone: false, code: 141 });
  expect(await post('/v3/me/teams/create', team)).toEqual(refusal);
  expect(db.teams.all).toHaveLength(count + 1);

  const created = db.teams.all.at(-1)!;
  // The address in data is encoded as a whole, so it is decoded before parsing. The teamId in it
  // comes from the part that createTeam appends.
  const { search, searchParams } = new URL(decodeURIComponent(refusal.data));
  expect(searchParams.get('teamId')).toBe(created.id);
  expect(playerOf('m1', created.id)!.isCaptain).toBe(true);
  await client.send('GET', `/Payment/PaymentResult.aspx${search}&complete=true`);
  expect(paymentsOf('m1').at(-1)!.item).toBe(created.id);
});

it('charges a player only once, even if they send the join form again', async () => {
  const { id } = db.teams.where(({ divisionId }) => divisionId === 'l4d2')[0]!;
  const join = () => post(`/me/teams/${id}/join`, { terms_accepted: true });
  const refusal = await join();
  expect(refusal.code).toBe(141);
  // The player's ID is made of team and member, so joining again replaces the record under the
  // same ID and the payment address stays the same.
  expect(await join()).toEqual(refusal);
  const { search } = new URL(decodeURIComponent(refusal.data));
  await client.send('GET', `/Payment/PaymentResult.aspx${search}&complete=true`);
  expect((await join()).code).toBe(126);
});

/**
 * Returns the stored record itself, which lets the tests ask by identity whether it is still
 * there.
 */
const addFreeAgent = (memberId: string, leagueId: string) =>
  db.freeAgents.add({ id: db.freeAgents.nextNumber(), memberId, leagueId, divisionIds: [], hasPaid: true });

it('lets only the invited member accept an invitation to a team', async () => {
  const { id, teamId } = db.invitations.where(({ memberId }) => memberId === 'm1')[0]!;
  // One listing is in the team's league and one in another. Joining may delete only the first, as
  // the end of the test checks.
  const offers = [addFreeAgent('m1', db.teams.get(teamId).leagueId), addFreeAgent('m1', 'l2')];
  const signed = { terms_accepted: true, digital_signature_base64: 'abc' };
  const answers = { ...signed, waiver_question_answers: ['Mum'], registration_answers: ['For fun', 'None'] };
  const path = `/me/teaminvitations/${id}/accept`;
  const captain = await client.bearerOf('captain@demo.test');
  expect((await client.call('POST', path, captain, answers)).body.isDone).toBe(false);
  expect((await post(path, { ...answers, sid: '70001', digital_signature_base64: null })).message).toMatch(/signature/);
  // Differs from the accepted answers only in the student ID, so that is what gets refused.
  expect(await post(path, { ...answers, sid: '70002' })).toMatchObject({ code: 400 });
  const league = db.leagues.get(db.teams.get(teamId).leagueId);
  const { maxPlayers } = league;
  // A limit of 1 makes the roster full. The old limit has to come back before the last call, which
  // is meant to succeed.
  league.maxPlayers = 1;
  expect((await post(path, { ...answers, sid: '70001' })).message).toMatch(/full/);
  league.maxPlayers = maxPlayers;
  // The refusals above must have kept the invitation, or this call would find none.
  expect((await post(path, { ...answers, sid: '70001' })).isDone).toBe(true);
  expect(playerOf('m1', teamId)!.isConfirmed).toBe(true);
  expect(offers.map(offer => db.freeAgents.all.includes(offer))).toEqual([false, true]);
});

it('lets only the captain accept requests and invite players', async () => {
  const captain = await client.bearerOf('captain@demo.test');
  const request = db.players.where(({ teamId, isConfirmed }) => teamId === 't1' && !isConfirmed)[0]!;
  const offer = addFreeAgent(request.memberId, 'l1');
  expect((await post(`/me/teamrequests/${request.id}/accept`, {})).isDone).toBe(false);
  expect((await client.call('POST', `/me/teamrequests/${request.id}/accept`, captain, {})).body.isDone).toBe(true);
  expect(request.isConfirmed).toBe(true);
  expect(db.freeAgents.all).not.toContain(offer);

  const emails = ['member@demo.test', 'friend@home.test'];
  expect((await post('/v3/me/teams/t1/invite', { emails })).code).toBe(-2);
  const { body } = await client.call('POST', '/v3/me/teams/t1/invite', captain, { emails });
  expect(body.data).toMatchObject({
    joinedMemberList: ['friend@home.test'],
    unableJoinedUnknowMemberErrorMessageList: ['Robin Hale is on the team already.'],
  });
});

it('shows a sent form only to its reviewer', async () => {
  const staff = await client.bearerOf('staff@demo.test');
  const loadFormReviews = async (who: string) => {
    const { requestList } = (await client.call('GET', '/v3/me/newpendingrequests', who)).body.data;
    // Form reviews are the group of type 15. An empty group is left out of the reply, hence the
    // fallback to an empty list.
    return requestList?.find(({ type }: { type: number }) => type === 15)?.items ?? [];
  };
  // For a form review, mainEntityId is the response's ID, which the review route and
  // db.formResponses take.
  const [{ mainEntityId: id }, ...others] = await loadFormReviews(staff);
  expect(await loadFormReviews(await client.bearerOf('member@demo.test'))).toEqual([]);
  expect((await post('/v3/me/reviewformrequest', { id })).isDone).toBe(false);

  const { url } = (await client.call('POST', '/v3/me/reviewformrequest', staff, { id })).body.data;
  const { pathname, search } = new URL(url);
  await client.send('POST', `${pathname}${search}&approve=yes`);
  expect(db.formResponses.get(id).status).toBe(2);
  expect(await loadFormReviews(staff)).toHaveLength(others.length);
});

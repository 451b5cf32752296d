/** @jest-environment node */
import dayjs from 'dayjs';
import { db, gamesOf } from '../db';
import { TestClient } from '../testClient';
import { commonTime } from './teamTimes';

const client = new TestClient();
const tokens: Record<string, string> = {};
const call = async (who: string, method: 'GET' | 'POST', path: string, input?: object) =>
  (await client.call(method, path, tokens[who], input)).body;
const tab = async (who: string, view: string, id = 't1') =>
  (await call(who, 'GET', `/v3/views/mobile/teams/default/${view}?id=${id}`)).data;

beforeAll(async () => {
  await client.start();
  for (const who of ['member', 'captain', 'staff']) tokens[who] = await client.bearerOf(`${who}@demo.test`);
});
afterAll(client.stop);

test('lets only captains accept a challenge, and schedules the game when both teams are free', async () => {
  const [received] = (await tab('captain', 'info')).viewModel.challengeRequestList;
  expect((await tab('member', 'info')).viewModel.challengeRequestList).toBeNull();
  const answer = { challengeId: received.id, teamId: received.acceptorTeamId, action: 'accept', type: 0 };
  expect(await call('member', 'POST', '/v3/teams/handlechallengerequest', answer)).toMatchObject({ isDone: false });

  const teams = [received.acceptorTeamId, received.initiatorTeamId].map(id => db.teams.get(id));
  const games = gamesOf('t1');
  const markedTime = commonTime(teams);
  teams[1]!.unavailable = new Set([dayjs(markedTime).format('YYYY-MM-DD H')]);
  expect(await call('captain', 'POST', '/v3/teams/handlechallengerequest', answer)).toMatchObject({ isDone: true });
  const [agreed, ...others] = gamesOf('t1').filter(game => !games.includes(game));
  expect(others).toEqual([]);
  expect(agreed!.start.getTime()).toBeGreaterThan(markedTime.getTime());
  for (const { id } of teams) expect(gamesOf(id).filter(({ start }) => +start === +agreed!.start)).toEqual([agreed]);

  const removal = { teamId: 't1', memberId: 'm2' };
  expect(await call('member', 'POST', '/v3/teams/removeTeamMember', removal)).toMatchObject({ code: -2 });
});

test('refuses to mark a time as unavailable when the team would have too few free ones', async () => {
  const mark = (dayTime: string, teamUnavailableTimeIds = '') =>
    call('captain', 'POST', '/v3/teams/t1/timeslots/markweek', { dayTime, teamUnavailableTimeIds });
  const times = [1, 2].flatMap(day => [17, 18, 19, 20].map(hour => `${day} ${hour}`));
  for (const time of times) expect(await mark(time)).toMatchObject({ isDone: true });
  expect(await mark('3 17')).toMatchObject({ isDone: false });
  // A device that doesn't show the mark yet sets it again. A device that shows the mark removes it.
  const { data } = await mark('1 17');
  expect(await mark('3 17')).toMatchObject({ isDone: false });
  expect(await mark('1 17', data.gameTimeSlotsList[0].timeSlots[0].teamUnavailableTimeIds)).toMatchObject({
    isDone: true,
  });
  expect(await mark('3 17')).toMatchObject({ isDone: true });
});

test("requires a new captain when the captain leaves, and limits the chat to the team's members", async () => {
  const { conversationId } = (await call('captain', 'POST', '/v3/teams/getteamconversation', { teamId: 't1' })).data;
  const mayRead = async (who: string) => (await call(who, 'GET', `/v3/conversation/${conversationId}/detail`)).isDone;
  const { id, memberId } = db.players.where(({ teamId, isConfirmed }) => teamId === 't1' && !isConfirmed)[0]!;
  await call('captain', 'POST', `/me/teamrequests/${id}/accept`);
  expect(db.conversations.get(conversationId).memberIds).toContain(memberId);
  const leave = { memberId: 'm1' };
  expect((await call('member', 'POST', `/v3/conversation/${conversationId}/removemember`, leave)).isDone).toBe(false);
  expect([await mayRead('captain'), await mayRead('member')]).toEqual([true, true]);

  expect(await call('captain', 'POST', '/v3/teams/t1/leaveteam')).toMatchObject({ isDone: false, code: 170 });
  await call('captain', 'POST', '/v3/teams/t1/captainleaveteam', { newCaptainId: 'm1', deleteTeam: false });
  const { isTeamMember, viewModel } = await tab('captain', 'roster');
  expect([isTeamMember, await mayRead('captain')]).toEqual([false, false]);
  expect(viewModel.teamRoster.find((player: any) => player.memberId === 'm1').teamRole).toBe(2);
});

/** @jest-environment node */
import { TestClient } from '../testClient';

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

test('only those who lead a team change it, and an accepted challenge is played', async () => {
  const [received] = (await tab('captain', 'info')).viewModel.challengeRequestList;
  expect((await tab('member', 'info')).viewModel.challengeRequestList).toEqual([]);
  const answer = { challengeId: received.id, teamId: received.acceptorTeamId, action: 'accept', type: 0 };
  expect(await call('member', 'POST', '/v3/teams/handlechallengerequest', answer)).toMatchObject({ isDone: false });

  const gamesOf = async () =>
    (await tab('captain', 'home')).viewModel.scheduleGames.flatMap((day: any) => day.regularGames).length;
  const games = await gamesOf();
  expect(await call('captain', 'POST', '/v3/teams/handlechallengerequest', answer)).toMatchObject({ isDone: true });
  expect(await gamesOf()).toBe(games + 1);

  const removal = { teamId: 't1', memberId: 'm2' };
  expect(await call('member', 'POST', '/v3/teams/removeTeamMember', removal)).toMatchObject({ code: -2 });
});

test('a team stays free at enough times of each week', async () => {
  const mark = (dayTime: string, teamUnavailableTimeIds = '') =>
    call('captain', 'POST', '/v3/teams/t1/timeslots/markweek', { dayTime, teamUnavailableTimeIds });
  const times = [1, 2].flatMap(day => [17, 18, 19, 20].map(hour => `${day} ${hour}`));
  for (const time of times) expect(await mark(time)).toMatchObject({ isDone: true });
  expect(await mark('3 17')).toMatchObject({ isDone: false });
  // Whoever has yet to see the mark means the same; whoever sees it takes it back.
  const { data } = await mark('1 17');
  expect(await mark('3 17')).toMatchObject({ isDone: false });
  expect(await mark('1 17', data.gameTimeSlotsList[0].timeSlots[0].teamUnavailableTimeIds)).toMatchObject({
    isDone: true,
  });
  expect(await mark('3 17')).toMatchObject({ isDone: true });
});

test('a captain who leaves hands the team over', async () => {
  expect(await call('captain', 'POST', '/v3/teams/t1/leaveteam')).toMatchObject({ isDone: false, code: 170 });
  await call('captain', 'POST', '/v3/teams/t1/captainleaveteam', { newCaptainId: 'm1', deleteTeam: false });
  const { isTeamMember, viewModel } = await tab('captain', 'roster');
  expect(isTeamMember).toBe(false);
  expect(viewModel.teamRoster.find((player: any) => player.memberId === 'm1').teamRole).toBe(2);
});

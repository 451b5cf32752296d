/** @jest-environment node */
import { DEMO_SCHOOL_ID } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('moves a picked team to the next round, and removes picks that have become impossible', async () => {
  const member = await client.bearerOf('captain@demo.test');
  const post = async (path: string, input: object) =>
    (await client.call('POST', `/v3/networks/${path}`, member, { networkMadnessBracketId: 'challenge1', ...input }))
      .body;
  const entry = { madnessBracketId: 'challenge1', networkId: DEMO_SCHOOL_ID, bracketName: 'Mine' };
  const { data: detail } = await post('signupmadness', entry);
  expect(detail.isSignedUp).toBe(true);

  const first = (data: any) => data.winnerRoundGameList.map((round: any) => round.gameList[0]);
  const view = { networkMadnessBracketId: 'challenge1', memberId: detail.memberId };
  const bracket = await client.call('POST', '/v3/views/mobile/network/madnessbarcket', member, view);
  const [quarter, semi] = first(bracket.body.data.madnessBracketVm);
  expect((await post('advancemadnessteam', { gameId: semi.id, winningTeamId: quarter.team1Id })).code).toBe(1);

  const pick = (gameId: number, winningTeamId: string) => post('advancemadnessteam', { gameId, winningTeamId });
  await pick(quarter.id, quarter.team1Id);
  const { data: through } = await pick(semi.id, quarter.team1Id);
  expect(first(through)[2].memberPredictTeam1Id).toBe(quarter.team1Id);

  const { data: changed } = await pick(quarter.id, quarter.team2Id);
  expect(first(changed)[1]).toMatchObject({ memberPredictTeam1Id: quarter.team2Id, memberHasPredicted: false });
  expect(first(changed)[2].memberPredictTeam1Id).toBe('');

  const late = await post('signupmadness', { ...entry, madnessBracketId: 'challenge2' });
  expect(late.isDone).toBe(false);
});

it('puts the predicted losers into the loser bracket, and shows the picks to others, too', async () => {
  const member = await client.bearerOf('captain@demo.test');
  const other = await client.bearerOf('member@demo.test');
  const challenge = { networkMadnessBracketId: 'challenge3' };
  const post = async (path: string, input: object, bearer = member) =>
    (await client.call('POST', path, bearer, { ...challenge, ...input })).body;
  const entry = { madnessBracketId: 'challenge3', networkId: DEMO_SCHOOL_ID, bracketName: 'Mine' };
  const { memberId } = (await post('/v3/networks/signupmadness', entry)).data;

  const view = async (bearer: string) =>
    (await post('/v3/views/mobile/network/madnessbarcket', { memberId }, bearer)).data.madnessBracketVm;
  const [one, two] = (await view(member)).winnerRoundGameList[0].gameList;
  for (const { id: gameId, team1Id: winningTeamId } of [one, two]) {
    await post('/v3/networks/advancemadnessteam', { gameId, winningTeamId });
  }
  const lost = { memberPredictTeam1Id: one.team2Id, memberPredictTeam2Id: two.team2Id };
  for (const viewer of [member, other]) {
    expect((await view(viewer)).loserRoundGameList[0].gameList[0]).toMatchObject(lost);
  }
});

/** @jest-environment node */
import { db, playoffGames, winnerOf } from '../db';
import { TestClient } from '../testClient';

const client = new TestClient();
beforeAll(client.start);
afterAll(client.stop);

it('moves teams through a double-elimination playoff up to the final', async () => {
  const staff = await client.bearerOf('staff@demo.test');
  const save = async (gameId: number, team1Score: number, team2Score: number) => {
    const gameResult = team1Score > team2Score ? 1 : 2;
    const result = { gameId, gameType: 1, team1Score, team2Score, gameResult };
    expect((await client.call('POST', '/v3/me/games/savescore', staff, result)).body.isDone).toBe(true);
  };
  const playoff = db.playoffs.get('playoff3');
  const final = db.games.get(playoff.rounds.at(-1)!.gameIds[0]);
  const [first] = playoffGames(playoff);
  const { team1Id } = first!;
  await save(first!.id, 0, 2);
  // After a correction, the other team moves on instead, unless the next game has begun.
  await save(first!.id, 2, 0);
  for (const game of playoffGames(playoff).slice(1)) {
    expect([game.team1Id, game.team2Id]).not.toContain('');
    await save(game.id, 2, 1);
  }
  expect([final.team1Id, winnerOf(final)]).toEqual([team1Id, team1Id]);
  await save(first!.id, 0, 2);
  expect(final.team1Id).toBe(team1Id);

  const input = { entityId: playoff.id, entityType: 'playoff' };
  const { body } = await client.call('POST', '/v3/views/mobile/playoffs/bracket/view', staff, input);
  const { winnerRoundGameList } = body.data.bracketVm;
  expect(winnerRoundGameList[1].gameList[0].team1Id).toBe(team1Id);
  expect(winnerRoundGameList.at(-1).gameList[0]).toMatchObject({ winnerId: team1Id, status: 1 });
});

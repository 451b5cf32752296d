import { lineFrom, nextRoundTop, PLAYOFF_LAYOUT } from './layout';

const single = { playoffsType: 0, numOfLevels: 3 };
const double = { playoffsType: 1, numOfLevels: 3 };
const game = (gameLevel: number, gameSeqNum = 1, vStyle?: string) => ({ gameLevel, gameSeqNum, vStyle });

test.each([
  [single, game(1), false, 'down'],
  [single, game(1, 2), false, 'up'],
  [single, game(1, 1, 'FF'), false, undefined],
  [single, game(3), false, undefined],
  [double, game(3), false, 'down'],
  [double, game(1, 2), true, 'step'],
  [double, game(2, 2), true, 'up'],
  [double, game(5), true, undefined],
] as const)('%j: from %j (loser bracket: %s) the line runs %s', (bracket, from, isLoser, line) => {
  expect(lineFrom(bracket, from, isLoser)).toBe(line);
});

test('a game of the next round stands where its lines arrive', () => {
  expect(nextRoundTop(PLAYOFF_LAYOUT, game(2, 2), false)).toBe(310);
  expect(nextRoundTop(PLAYOFF_LAYOUT, game(2, 1), true)).toBe(40);
  expect(nextRoundTop(PLAYOFF_LAYOUT, game(3, 1), true)).toBe(78);
});

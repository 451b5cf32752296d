/*
 * Results must be compared as numbers: as texts, "10" would come before "9" and lose.
 */
import { winnerOf } from './records';

test.each([
  ['10', '9', 1],
  ['9', '10', 2],
  ['3', '3', null],
  ['-', '3', null],
  ['W', 'L', null],
])('finds the winner, if any, of a game with the results "%s" and "%s"', (team1Result, team2Result, winner) => {
  expect(winnerOf({ team1Result, team2Result })).toBe(winner);
});

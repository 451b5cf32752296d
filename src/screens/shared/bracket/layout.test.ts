import { act, renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { lineFrom, nextRoundTop, PAGE_TOP, PLAYOFF_LAYOUT, STEP, useBracketWidths } from './layout';

const single = { playoffsType: 0, numOfLevels: 3 };
const double = { playoffsType: 1, numOfLevels: 3 };
const game = (gameLevel: number, gameSeqNum = 1, vStyle?: string) => ({ gameLevel, gameSeqNum, vStyle });

test.each([
  ['the upper game of a pair', single, game(1), false, 'down'],
  ['the lower game of a pair', single, game(1, 2), false, 'up'],
  ['a game without a line', single, game(1, 1, 'FF'), false, undefined],
  ['the final', single, game(3), false, undefined],
  ['the winner bracket’s last game before the final', double, game(3), false, 'down'],
  ['an odd round of the loser bracket', double, game(1, 2), true, 'step'],
  ['the lower game of a pair in the loser bracket', double, game(2, 2), true, 'up'],
  ['the last game of the loser bracket', double, game(5), true, undefined],
] as const)('finds the line from a playoff game to the next round: %s', (_case, bracket, from, isLoser, line) => {
  expect(lineFrom(bracket, from, isLoser)).toBe(line);
});

test.each([PLAYOFF_LAYOUT, { height: 131, gap: 10 }])(
  'places a game of the next round where its lines end, in the layout %j',
  layout => {
    const room = layout.height + layout.gap;
    const topOf = (place: number) => PAGE_TOP + (place - 1) * room;
    // Halfway between the two games that lead to it, or a step below a single one.
    expect(nextRoundTop(layout, game(2, 2), false)).toBe((topOf(3) + topOf(4)) / 2);
    expect(nextRoundTop(layout, game(3, 1), true)).toBe((topOf(1) + topOf(2)) / 2);
    expect(nextRoundTop(layout, game(2, 2), true)).toBe(topOf(2) + STEP);
  },
);

test('makes the games narrower with the window, but never wider than when the app started', () => {
  const window = Dimensions.get('window');
  const { result } = renderHook(useBracketWidths);
  const resize = (width: number) => act(() => Dimensions.set({ window: { ...window, width } }));
  const start = result.current;
  resize(390);
  expect(result.current.game).toBe(270);
  resize(2000);
  expect(result.current).toEqual(start);
  resize(window.width);
});

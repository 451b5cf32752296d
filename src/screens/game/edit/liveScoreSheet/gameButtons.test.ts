import { setLanguage } from '@/i18n';
import { periodLength } from '@/offline/edits/clock';
import type { GameEditScoreVm } from '@/offline/gameRecord';
import { clockSeconds, clockText, currentPeriodIndex, periodLabel } from '../periods';
import { withSortedMembers } from './actions';
import { buttonWithoutClock, clockButtons } from './gameButtons';

const stepsOf = (state: number, isLast: boolean) => clockButtons(state, isLast).map(({ step }) => step);

test('offers only the steps that can follow the game’s state', () => {
  expect(stepsOf(0, false)).toEqual(['start', 'end', 'start']);
  expect(stepsOf(1, false)).toEqual(['pause', 'nextPeriod', 'pauseAndNextPeriod']);
  expect(stepsOf(3, true)).toEqual(['pause', 'end', 'end']);
  expect(stepsOf(2, true)).toEqual(['start', 'end', 'start']);
  expect(stepsOf(4, true)).toEqual(['restart', undefined, 'restart']);
  expect([buttonWithoutClock(false, true).step, buttonWithoutClock(true, false).step]).toEqual([
    'result',
    'nextPeriod',
  ]);
});

test('uses the period that the game names, or else the one that was chosen on this device', () => {
  const periodDetails = [7, 8].map(periodId => ({ periodId, periodNumber: 1, periodType: 0, periodTimeLength: 0 }));
  const game = (own: object) => ({ gamePeriods: { periodDetails }, defaultPeriodTimeLength: 600, ...own }) as any;
  expect(currentPeriodIndex(game({ currentPeriodId: 8 }))).toBe(1);
  expect(currentPeriodIndex(game({ currentPeriodId: 7, _currentPeriodIndex: 1 }))).toBe(0);
  expect(currentPeriodIndex(game({ currentPeriodId: 0, _currentPeriodIndex: 1 }))).toBe(1);
  expect(periodLength(game({}), periodDetails[0])).toBe(600);
  expect(periodLength(game({ defaultPeriodTimeLength: 0 }))).toBeUndefined();
});

test('shows a time between 0 and the period’s length', () => {
  const inAMoment = new Date(Date.now() + 900).toISOString();
  const left = (passedPlayedTime: number) =>
    clockSeconds({ currentGameActions: 1, lastStartTime: inAMoment, passedPlayedTime } as GameEditScoreVm, 600);
  expect([0, 599, 700].map(left)).toEqual([600, 1, 0]);
});

test('shows the number of a period in both languages', () => {
  const labelOf = (periodNumber: number, periodType = 0) =>
    periodLabel(
      { periodId: 1, periodNumber, periodType },
      { periodCount: 2, periodName: 'Half' },
      'screens.game.liveView',
    );
  expect([labelOf(1), labelOf(22), labelOf(2, 1)]).toEqual(['1st Half', '22th Half', 'OT 2']);
  setLanguage('zh');
  expect([labelOf(1), labelOf(2, 1)]).toEqual(['第 1 Half', '加时 2']);
  setLanguage('en');
});

test.each([
  [0, '00:00:00'],
  [3725, '01:02:05'],
  [360_000, '100:00:00'],
  [-1, ''],
])('shows %i seconds as "%s"', (seconds, text) => {
  expect(clockText(seconds)).toBe(text);
});

test('lists the players on court first, and then sorts by roster order', () => {
  const members = [
    ['a', true, 3],
    ['b', false, 1],
    ['c', true, 1],
    ['d', true, undefined],
  ].map(([memberId, isMemberPlaying, attendOrder]) => ({ memberId, isMemberPlaying, attendOrder }));
  const orderOf = (enableMemberPlayedTime: boolean) =>
    withSortedMembers({
      enableMemberPlayedTime,
      team1GameMembers: members,
    } as unknown as GameEditScoreVm).team1GameMembers!.map(({ memberId }) => memberId);
  expect(orderOf(true)).toEqual(['c', 'a', 'd', 'b']);
  expect(orderOf(false)).toEqual(['a', 'b', 'c', 'd']);
});

import type { GameEditScoreVm } from '@/offline/gameRecord';
import { decimalNumber, wholeNumber } from '../numbers';
import { addOvertime, formOf, removeOvertime, type ScoreForm, withResult } from './scoreForm';

const game = {
  gameResult: 3,
  gameResultOptions: [1, 2, 3, 4, 6].map(value => ({ value, text: `${value}` })),
  teamFdOptions: ['0', '2'].map(value => ({ value, text: value })),
  gamePeriods: { periodCount: 1, periodName: 'Half', periodDetails: [{ periodId: 5, periodNumber: 1, periodType: 0 }] },
} as GameEditScoreVm;

test.each([
  [{ team1Score: '3', team2Score: '1' }, 1],
  [{ team1Score: '9', team2Score: '10' }, 2],
  [{ team1Score: '2', team2Score: '2' }, 3],
  [{ team1Score: '3', team2Score: '' }, 6],
  [{ team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2', team2Fd: '2' }, 4],
])('%j leads to result %i', (typed: Partial<ScoreForm>, result) => {
  expect(withResult({ ...formOf(game), gameResult: 6, ...typed }, game).gameResult).toBe(result);
});

test('a result that the game doesn’t offer is not taken', () => {
  const form = { ...formOf(game), gameResult: 1, team1Score: '2', team2Score: '2' };
  expect(withResult(form, { ...game, gameResultOptions: [{ value: 1, text: '' }] }).gameResult).toBe(1);
});

test('overtimes come and go at the end; the server hears of those it knows', () => {
  const twice = addOvertime(addOvertime(formOf(game)));
  expect(twice.periodDetails.map(({ periodType, periodNumber }) => [periodType, periodNumber])).toEqual([
    [0, 1],
    [1, 1],
    [1, 2],
  ]);
  expect(removeOvertime(removeOvertime(removeOvertime(twice)))).toEqual(formOf(game));
  const saved = {
    ...twice,
    periodDetails: [...formOf(game).periodDetails, { ...twice.periodDetails[1]!, periodId: 9 }],
  };
  expect(removeOvertime(saved).deletedPeriods).toEqual([9]);
});

test('only numbers can be typed', () => {
  expect(['05', '0', 'a1-2'].map(wholeNumber)).toEqual(['5', '0', '12']);
  expect(['0.5', '01.5', '1,5', '1.5.2', '1.'].map(decimalNumber)).toEqual(['0.5', '1.5', '15', '1.52', '1.']);
});

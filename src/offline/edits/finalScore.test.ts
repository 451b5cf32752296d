import type { GameEditScoreVm } from '../gameRecord';
import { finalScoreOf, type ScoreEdits, withResult } from './finalScore';

const half = { periodId: 5, periodNumber: 1, periodType: 0 };
const game = {
  gameResult: 3,
  gameResultOptions: [1, 2, 3, 4, 6].map(value => ({ value, text: `${value}` })),
  teamFdOptions: ['0', '2'].map(value => ({ value, text: value })),
  gamePeriods: { periodCount: 1, periodName: 'Half', periodDetails: [half] },
} as GameEditScoreVm;

const resultWith = (edits: ScoreEdits, of = game) => finalScoreOf(of, withResult(of, edits)).gameResult;

test.each([
  [{ team1Score: '3', team2Score: '1' }, 1],
  [{ team1Score: '9', team2Score: '10' }, 2],
  [{ team1Score: '2', team2Score: '2' }, 3],
  [{ team1Score: '3', team2Score: '' }, 6],
  [{ team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2', team2Fd: '2' }, 4],
])('%j leads to result %i', (typed: ScoreEdits, result) => {
  expect(resultWith({ gameResult: 6, ...typed })).toBe(result);
});

test('a result that the game doesn’t offer is not taken', () => {
  const offersOne = { ...game, gameResultOptions: [{ value: 1, text: '' }] };
  expect(resultWith({ gameResult: 1, team1Score: '2', team2Score: '2' }, offersOne)).toBe(1);
});

const counted = { ...game, gameResult: undefined, team1Score: '3', team2Score: '2', team1Fd: '0' };
test.each<[what: string, edits: ScoreEdits, of: Partial<GameEditScoreVm>, result?: number]>([
  ['a score that was only touched', { team1Score: '3', comments: 'Rain' }, {}, undefined],
  ['a forfeit that is taken back at once', { gameResult: undefined, team1Fd: '0' }, {}, undefined],
  ['one that was saved', { team1Fd: '0' }, { team1Fd: '2', gameResult: 2, team1Score: '', team2Score: '' }, undefined],
  ['one that was saved beside a score', { team1Fd: '0' }, { team1Fd: '2', gameResult: 2 }, 1],
  ['a result that was chosen before', { gameResult: 6, team1Score: '3' }, {}, 6],
])('without a reason there is no result: %s', (_what, edits, own, result) => {
  expect(resultWith(edits, { ...counted, ...own })).toBe(result);
});

test.each<[own: Partial<GameEditScoreVm>, score: object]>([
  [{}, { gameResult: 1 }],
  [{ team2Score: null }, { team2Score: '0', gameResult: 1 }],
  [
    { team1Score: '', team2Score: '' },
    { team1Score: '', gameResult: undefined },
  ],
  [{ gameResult: 4 }, { gameResult: 4 }],
])('who changes nothing confirms a game with %j as it is shown', (own, score) => {
  expect(finalScoreOf({ ...counted, ...own }, { isResultFound: true })).toMatchObject(score);
});

test.each<[sets: string[], score: object]>([
  [['25:20', '25:18', ':'], { team1Score: '2', team2Score: '0', gameResult: 1 }],
  [['25:20', '20:25'], { team1Score: '1', team2Score: '1', gameResult: 3 }],
  [['25:20', '20:25', '5:5'], { team1Score: '1', team2Score: '1', gameResult: undefined }],
  [['25:20', '25:20', ':', ':o'], { team1Score: '2', team2Score: '0', gameResult: 1 }],
  [['25:20', '20:25', '20:20', '3:1o'], { team1Score: '2', team2Score: '1', gameResult: 1 }],
  [['25:20', '20:25', '20:20', ':o'], { team1Score: '1', team2Score: '1', gameResult: undefined }],
  [['20:25', '0:0', '0:0'], { team1Score: '0', team2Score: '1', gameResult: undefined }],
])('who changes nothing of a match confirms its sets, and ends it once it is won: %j', (sets, score) => {
  const periodDetails = sets.map((set, place) => {
    const [team1Score, team2Score] = set.replace('o', '').split(':');
    return { ...half, periodNumber: place + 1, periodType: Number(set.endsWith('o')), team1Score, team2Score };
  });
  const match = { ...game, gameResult: undefined, isBestOfX: true, team1Score: '0', team2Score: '0' };
  const gamePeriods = { ...game.gamePeriods!, periodDetails };
  expect(finalScoreOf({ ...match, gamePeriods }, { isResultFound: true })).toMatchObject(score);
});

test('what was typed is laid over a newer state, and the result follows', () => {
  const edits = withResult({ ...game, team2Score: '58' }, { team1Score: '60', comments: 'Rain' });
  const newer = { ...game, team1Score: '9', team2Score: '62', comments: 'Sun', team2Points: 5 };
  expect(finalScoreOf(newer, edits)).toMatchObject({
    ...{ team1Score: '60', team2Score: '62', gameResult: 2, comments: 'Rain', team2Points: '5' },
  });
  // A result that the user has chosen stays.
  expect(finalScoreOf(newer, { ...edits, gameResult: 4, isResultFound: false }).gameResult).toBe(4);
});

test('overtimes come and go at the end, and the server hears of those it knows', () => {
  const periodsWith = (edits: ScoreEdits, periodDetails = [half]) => {
    const score = finalScoreOf({ ...game, gamePeriods: { ...game.gamePeriods!, periodDetails } }, edits);
    return [score.periodDetails.map(one => [one.periodId, one.periodNumber, one.team1Score]), score.deletedPeriods];
  };
  const periodScores = { '1:1': { team1Score: '4' } };
  const overtime = { periodId: 9, periodNumber: 1, periodType: 1 };
  const [first, second] = [
    [5, 1, undefined],
    [-1, 2, null],
  ];
  expect(periodsWith({ overtimes: 2, periodScores })).toEqual([[first, [-1, 1, '4'], second], []]);
  // Another phone has added the first overtime meanwhile.
  expect(periodsWith({ overtimes: 2, periodScores }, [half, overtime])).toEqual([[first, [9, 1, '4'], second], []]);
  expect(periodsWith({ overtimes: 0 }, [half, overtime])).toEqual([[first], [9]]);
});

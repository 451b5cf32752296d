/*
 * Checks how the final-score form is filled in from a stored game and a user's edits, and when a
 * result is derived from them. `withResult` drops scores and forfeits that equal the stored ones
 * and marks the edits if any are left; `finalScoreOf` then merges them into the game's values and
 * finds the result. Both return new objects and leave the game as it is, so the tests can share
 * the constants below.
 */
import type { GameEditScoreVm } from '../gameRecord';
import { finalScoreOf, type ScoreEdits, withResult } from './finalScore';

const half = { periodId: 5, periodNumber: 1, periodType: 0 };
/**
 * The stored result 3 differs from the 6 that the first table passes in, so a kept choice can be
 * told from a stored value. Result 4, for two forfeits, is only found because the options contain
 * it.
 */
const game = {
  gameResult: 3,
  gameResultOptions: [1, 2, 3, 4, 6].map(value => ({ value, text: `${value}` })),
  teamFdOptions: ['0', '2'].map(value => ({ value, text: value })),
  gamePeriods: { periodCount: 1, periodName: 'Half', periodDetails: [half] },
} as GameEditScoreVm;

const resultWith = (edits: ScoreEdits, of = game) => finalScoreOf(of, withResult(of, edits)).gameResult;

// 9 against 10 must be compared as numbers, since as text "9" would be the greater one. With one
// score empty, no result follows and the chosen 6 stays. A forfeit outweighs the score: 3 to 1
// with a forfeit of team 1 gives 2.
test.each([
  [{ team1Score: '3', team2Score: '1' }, 1],
  [{ team1Score: '9', team2Score: '10' }, 2],
  [{ team1Score: '2', team2Score: '2' }, 3],
  [{ team1Score: '3', team2Score: '' }, 6],
  [{ team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2' }, 2],
  [{ team1Score: '3', team2Score: '1', team1Fd: '2', team2Fd: '2' }, 4],
])('finds the result for the typed scores and forfeits %j (result code: %i)', (typed: ScoreEdits, result) => {
  expect(resultWith({ gameResult: 6, ...typed })).toBe(result);
});

test('keeps the old result if the game does not offer the new one', () => {
  const offersOne = { ...game, gameResultOptions: [{ value: 1, text: '' }] };
  expect(resultWith({ gameResult: 1, team1Score: '2', team2Score: '2' }, offersOne)).toBe(1);
});

/**
 * The score of 3 to 2 has no result yet. A row that expects undefined therefore shows that none
 * was derived from it, or that a stored one was dropped because its forfeit is gone.
 */
const counted = { ...game, gameResult: undefined, team1Score: '3', team2Score: '2', team1Fd: '0' };
test.each<[what: string, edits: ScoreEdits, of: Partial<GameEditScoreVm>, result?: number]>([
  ['a score that is entered unchanged', { team1Score: '3', comments: 'Rain' }, {}, undefined],
  ['a forfeit that is taken back at once', { gameResult: undefined, team1Fd: '0' }, {}, undefined],
  [
    'a saved forfeit that is taken back, without a score',
    { team1Fd: '0' },
    { team1Fd: '2', gameResult: 2, team1Score: '', team2Score: '' },
    undefined,
  ],
  ['a saved forfeit that is taken back, with a score', { team1Fd: '0' }, { team1Fd: '2', gameResult: 2 }, 1],
  ['an unchanged score and a chosen result', { gameResult: 6, team1Score: '3' }, {}, 6],
])('finds a result only if a score or a forfeit has changed: %s', (_what, edits, own, result) => {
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
])('confirms the shown score and result of an unchanged game (own values of the game: %j)', (own, score) => {
  // No score or forfeit is typed here, so the result comes from the shown score. A single missing
  // score becomes 0, two missing ones stay empty, and a result that is already stored isn't
  // replaced.
  expect(finalScoreOf({ ...counted, ...own }, { isResultFound: true })).toMatchObject(score);
});

// A trailing "o" marks an overtime, which doesn't count towards the planned sets. In the fourth
// row, 2 won sets are more than half of 3, so the match is decided; counting the overtime as a
// fourth set would leave it open. At 1 to 1 with a level third set, neither team has more than
// half and a set is still open, so no result is set.
test.each<[sets: string[], score: object]>([
  [['25:20', '25:18', ':'], { team1Score: '2', team2Score: '0', gameResult: 1 }],
  [['25:20', '20:25'], { team1Score: '1', team2Score: '1', gameResult: 3 }],
  [['25:20', '20:25', '5:5'], { team1Score: '1', team2Score: '1', gameResult: undefined }],
  [['25:20', '25:20', ':', ':o'], { team1Score: '2', team2Score: '0', gameResult: 1 }],
  [['25:20', '20:25', '20:20', '3:1o'], { team1Score: '2', team2Score: '1', gameResult: 1 }],
  [['25:20', '20:25', '20:20', ':o'], { team1Score: '1', team2Score: '1', gameResult: undefined }],
  [['20:25', '0:0', '0:0'], { team1Score: '0', team2Score: '1', gameResult: undefined }],
])('counts the won sets of an unchanged match, and ends it only if it is decided (sets: %j)', (sets, score) => {
  const periodDetails = sets.map((set, place) => {
    const [team1Score, team2Score] = set.replace('o', '').split(':');
    return { ...half, periodNumber: place + 1, periodType: Number(set.endsWith('o')), team1Score, team2Score };
  });
  const match = { ...game, gameResult: undefined, isBestOfX: true, team1Score: '0', team2Score: '0' };
  const gamePeriods = { ...game.gamePeriods!, periodDetails };
  expect(finalScoreOf({ ...match, gamePeriods }, { isResultFound: true })).toMatchObject(score);
});

test('applies the typed fields to a newer game, and finds the result again', () => {
  // The edits carry no result, only the mark that it has to be found. At 60 to 58 it would be 1,
  // but the newer game has 62 for team 2, so it becomes 2.
  const edits = withResult({ ...game, team2Score: '58' }, { team1Score: '60', comments: 'Rain' });
  const newer = { ...game, team1Score: '9', team2Score: '62', comments: 'Sun', team2Points: 5 };
  expect(finalScoreOf(newer, edits)).toMatchObject({
    team1Score: '60',
    team2Score: '62',
    gameResult: 2,
    comments: 'Rain',
    team2Points: '5',
  });
  // A result that the user has chosen stays.
  expect(finalScoreOf(newer, { ...edits, gameResult: 4, isResultFound: false }).gameResult).toBe(4);
});

test('adds and removes overtimes at the end, and lists the saved ones that the server must delete', () => {
  const periodsWith = (edits: ScoreEdits, periodDetails = [half]) => {
    const score = finalScoreOf({ ...game, gamePeriods: { ...game.gamePeriods!, periodDetails } }, edits);
    return [score.periodDetails.map(one => [one.periodId, one.periodNumber, one.team1Score]), score.deletedPeriods];
  };
  // The key consists of the period's type and number, so "1:1" means the first overtime and not
  // the half, whose key is "0:1". This way the typed score also reaches the overtime that another
  // phone has saved with ID 9.
  const periodScores = { '1:1': { team1Score: '4' } };
  const overtime = { periodId: 9, periodNumber: 1, periodType: 1 };
  const [first, second] = [
    [5, 1, undefined],
    [-1, 2, null],
  ];
  expect(periodsWith({ overtimes: 2, periodScores })).toEqual([[first, [-1, 1, '4'], second], []]);
  // Another phone has added the first overtime meanwhile.
  expect(periodsWith({ overtimes: 2, periodScores }, [half, overtime])).toEqual([[first, [9, 1, '4'], second], []]);
  // Only IDs above 0 are listed for deletion, because the server doesn't know an overtime that was
  // never saved.
  expect(periodsWith({ overtimes: 0 }, [half, overtime])).toEqual([[first], [9]]);
});

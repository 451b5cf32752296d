import { isSameId } from '@/core/utils';
import {
  type GameEditScoreVm,
  mayEdit,
  parseCount,
  parseScore,
  periodIndexOf,
  periodsOf,
  type Side,
  STAT,
  sideOf,
} from '../gameRecord';
import type { BackgroundTask } from '../storedRecords';
import { calcGameResult, hasResult } from './clock';
import { editNameOf } from './edits';
import { isForfeited } from './finalScore';
import { isScoring } from './rebase';
import type { StatStep } from './stats';

/**
 * Late points were counted without a connection, and reach the server when somebody else may have ended the game. So
 * they are compared with the newest game before they are sent. There are two cases:
 *
 * - The newest score already includes them, because somebody has typed the final score. Then only the players' own
 *   counts are sent.
 * - The newest score doesn't include them. Then they are added to it. If the result of the game followed from the
 *   score, it is worked out again after the last of them, by a call of its own.
 *
 * `latePointCalls.ts` changes the pending calls accordingly.
 */

const SIDES = [1, 2] as const;
const LATE = 15_000;

/** The points that were counted for a team. Its stats include those of its players, except the type `PLAYER`. */
function countedPointsOf(game: GameEditScoreVm, side: Side): number {
  const ofPlayers = game[`team${side}GameMembers`]?.flatMap(({ stats }) => stats ?? []) ?? [];
  return [...(game[`team${side}Stats`] ?? []), ...ofPlayers.filter(({ statType }) => statType === STAT.PLAYER)].reduce(
    (sum, { statValue, addedPoints }) => sum + parseCount(statValue) * Math.max(parseCount(addedPoints), 0),
    0,
  );
}

/**
 * For each team: first the points that were typed instead of counted, and then the score. In a game of sets, the score
 * of each set.
 */
const scoresOf = (game: GameEditScoreVm): number[][] =>
  SIDES.map(side => {
    const scores = (game.isBestOfX ? periodsOf(game) : [game]).map(one => parseScore(one[`team${side}Score`]));
    return [scores.reduce((sum, score) => sum + score, -countedPointsOf(game, side)), ...scores];
  });

/** Returns the scores to store with new points, for `areInScore`. Only points of a game without a result need them. */
export const scoresBefore = (path: string, game: GameEditScoreVm, request: any): number[][] | undefined =>
  editNameOf(path).startsWith('live/') && isScoring(request) && mayEdit(game) && !hasResult(game)
    ? scoresOf(game)
    : undefined;

export const hasLatePoints = ({ data, retryCount, addedTime }: BackgroundTask): boolean =>
  !!data?.scoresBefore && (retryCount > 0 || Date.parse(addedTime) < Date.now() - LATE);

/**
 * Returns whether the newest score includes a game's pending points. They must be in their order, because the oldest
 * has the scores from before all of them. The score includes the points if it has risen by more than half of them, and
 * not because others have counted. Example: the score was 7:8, and 2 points are pending. If somebody has typed 9:8, the
 * score includes them. If others have counted up to 9:8, it doesn't.
 */
export function areInScore(points: BackgroundTask[], newest: GameEditScoreVm): boolean {
  if (!hasResult(newest)) return false;
  const before = points[0]!.data.scoresBefore!;
  const steps = points.map(({ data }) => data.replayData!.jsonData as unknown as StatStep);
  // In a game of sets, points change the score of their own set, and the sum at index 0.
  const belongsAt = (index: number, { currentPeriodId }: StatStep) =>
    index === 0 || !newest.isBestOfX || index === periodIndexOf(newest, currentPeriodId) + 1;
  const changes = scoresOf(newest).flatMap((scores, team) =>
    scores.map((score, index) => ({
      // A set that was added since has no score from before.
      risen: score - (before[team]![index] ?? 0),
      pending: steps
        .filter(step => sideOf(newest, step.teamId) === SIDES[team] && belongsAt(index, step))
        .reduce((sum, { stats: [stat] }) => sum + stat.deltaValue * stat.addedPoints!, 0),
    })),
  );
  const affected = changes.filter(({ pending }) => pending);
  return affected.length > 0 && affected.every(({ risen, pending }) => risen / pending > 0.5);
}

/**
 * Compares a game's result, and the number of sets won, with its scores. Returns `follows` if they fit, and `lags` if
 * they don't, because added points don't change the result. Returns undefined if there is no result, if the game was
 * forfeited, or if the signed-in member may not change the result. A paused clock doesn't matter: a final score can be
 * typed during a time-out.
 */
export function compareResultToScore(game: GameEditScoreVm): 'follows' | 'lags' | undefined {
  if (!game.isSportAdmin || !hasResult(game) || isForfeited(game)) return undefined;
  const found = calcGameResult({ ...game });
  const isSame = (['team1Score', 'team2Score', 'gameResult'] as const).every(
    field => parseScore(found[field]) === parseScore(game[field]),
  );
  return isSame ? 'follows' : 'lags';
}

/** Whether this is the call that works out the result again after late points. */
export const isResultCall = ({ data }: BackgroundTask): boolean => !!data?.resultBefore && !data.scoresBefore;

/** Whether this call is no longer needed: somebody has changed the result, or it follows from the score. */
export const isResultSettled = (task: BackgroundTask, game?: GameEditScoreVm): boolean =>
  isResultCall(task) &&
  !(game && isSameId(game.gameResult, task.data.resultBefore) && compareResultToScore(game) === 'lags');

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

/** Points that reach the server late may be in a final score that somebody else has typed since. */

const SIDES = [1, 2] as const;
const LATE = 15_000;

/** What has been counted for a team; a player's own counts are in the team's, but for those that only players have. */
function countedOf(game: GameEditScoreVm, side: Side): number {
  const ofPlayers = game[`team${side}GameMembers`]?.flatMap(({ stats }) => stats ?? []) ?? [];
  return [...(game[`team${side}Stats`] ?? []), ...ofPlayers.filter(({ statType }) => statType === STAT.PLAYER)].reduce(
    (sum, { statValue, addedPoints }) => sum + parseCount(statValue) * Math.max(parseCount(addedPoints), 0),
    0,
  );
}

/** For each team the points that nobody has counted, then its score, in a game of sets that of each set. */
const scoresOf = (game: GameEditScoreVm): number[][] =>
  SIDES.map(side => {
    const scores = (game.isBestOfX ? periodsOf(game) : [game]).map(one => parseScore(one[`team${side}Score`]));
    return [scores.reduce((sum, score) => sum + score, -countedOf(game, side)), ...scores];
  });

/** How a game stands before points are counted that a final score may hold later. */
export const scoresBefore = (path: string, game: GameEditScoreVm, request: any): number[][] | undefined =>
  editNameOf(path).startsWith('live/') && isScoring(request) && mayEdit(game) && !hasResult(game)
    ? scoresOf(game)
    : undefined;

export const areLate = ({ data, retryCount, addedTime }: BackgroundTask): boolean =>
  !!data?.scoresBefore && (retryCount > 0 || Date.parse(addedTime) < Date.now() - LATE);

/**
 * Whether the score of the newest game holds a game's waiting points, the oldest of which come first: where they belong,
 * it has moved by more than half of what they would move it, and not because others have counted. 7:8 was shown, 2 points
 * wait, somebody types 9:8: that holds them. Where others have counted up to 9:8, it doesn't.
 */
export function areInScore(points: BackgroundTask[], newest: GameEditScoreVm): boolean {
  if (!hasResult(newest)) return false;
  const before = points[0]!.data.scoresBefore!;
  const steps = points.map(({ data }) => data.replayData!.jsonData as unknown as StatStep);
  const belongsAt = (place: number, { currentPeriodId }: StatStep) =>
    place === 0 || !newest.isBestOfX || place === periodIndexOf(newest, currentPeriodId) + 1;
  const moves = scoresOf(newest).flatMap((scores, team) =>
    scores.map((score, place) => ({
      // Sets that were added since stand last.
      moved: score - (before[team]![place] ?? 0),
      waiting: steps
        .filter(step => sideOf(newest, step.teamId) === SIDES[team] && belongsAt(place, step))
        .reduce((sum, { stats: [stat] }) => sum + stat.deltaValue * stat.addedPoints!, 0),
    })),
  );
  // Where they come to nothing they say nothing.
  const asked = moves.filter(({ waiting }) => waiting);
  return asked.length > 0 && asked.every(({ moved, waiting }) => moved / waiting > 0.5);
}

/**
 * Whether a game's result, and the sets that were won, are what its scores make of them: points change neither. Nothing
 * where the result has other reasons, or isn't the signed-in member's to find. The clock says nothing about the result:
 * a final score can be typed while the clock stands in a time-out.
 */
export function isByScore(game: GameEditScoreVm): boolean | undefined {
  if (!game.isSportAdmin || !hasResult(game) || isForfeited(game)) return undefined;
  const found = calcGameResult({ ...game });
  return (['team1Score', 'team2Score', 'gameResult'] as const).every(
    field => parseScore(found[field]) === parseScore(game[field]),
  );
}

/** Whether a call is what late points have left, to find the result anew. */
export const findsResult = ({ data }: BackgroundTask): boolean => !!data?.resultBefore && !data.scoresBefore;

/** Whether such a call has nothing to say: the result has changed since, or follows from the score. */
export const isResultSettled = (task: BackgroundTask, game?: GameEditScoreVm): boolean =>
  findsResult(task) && !(game && isSameId(game.gameResult, task.data.resultBefore) && isByScore(game) === false);

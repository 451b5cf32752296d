import { countOf, type GameEditScoreVm, mayEdit, periodsOf, type Side, STAT, scoreOf, sideOf } from '../gameRecord';
import type { BackgroundTask } from '../storedRecords';
import { isDecided, isUnderWay } from './clock';
import { nameOf } from './edits';
import { isScoring } from './outdated';
import type { StatStep } from './stats';

/** Points that reach the server late may be in a final score that somebody else has typed since. */

const SIDES = [1, 2] as const;
const LATE = 15_000;

/** What has been counted for a team; a player's own counts are in the team's, but for those that only players have. */
function countedOf(game: GameEditScoreVm, side: Side): number {
  const ofPlayers = game[`team${side}GameMembers`]?.flatMap(({ stats }) => stats ?? []) ?? [];
  return [...(game[`team${side}Stats`] ?? []), ...ofPlayers.filter(({ statType }) => statType === STAT.PLAYER)].reduce(
    (sum, { statValue, addedPoints }) => sum + countOf(statValue) * Math.max(countOf(addedPoints), 0),
    0,
  );
}

/** Each team's points, in a game of sets those of all sets, and how many of them nobody has counted. */
const scoresOf = (game: GameEditScoreVm): number[][] =>
  SIDES.map(side => {
    const field = `team${side}Score` as const;
    const scored = game.isBestOfX ? periodsOf(game) : [game];
    const score = scored.reduce((sum, one) => sum + scoreOf(one[field]), 0);
    return [score, score - countedOf(game, side)];
  });

/** How a game stands before points are counted that a final score may hold later. */
export const scoresBefore = (path: string, game: GameEditScoreVm, request: any): number[][] | undefined =>
  nameOf(path).startsWith('live/') && isScoring(request) && mayEdit(game) && !isDecided(game)
    ? scoresOf(game)
    : undefined;

export const areLate = ({ data, retryCount, addedTime }: BackgroundTask): boolean =>
  !!data?.scoresBefore && (retryCount > 0 || Date.parse(addedTime) < Date.now() - LATE);

/**
 * Whether the score of the newest game holds a game's waiting points, the oldest of which come first: it has moved at
 * least as far as they would move it, and not because others have counted. 7:8 was shown, 2 points wait, somebody types
 * 9:8: that holds them. Where others have counted up to 9:8, it doesn't.
 */
export function areInScore(points: BackgroundTask[], newest: GameEditScoreVm): boolean {
  if (!isDecided(newest) || isUnderWay(newest)) return false;
  const before = points[0]!.data.scoresBefore!;
  const after = scoresOf(newest);
  const steps = points.map(({ data }) => data.replayData!.jsonData as unknown as StatStep);
  const sums = SIDES.map(side =>
    steps
      .filter(({ teamId }) => sideOf(newest, teamId) === side)
      .reduce((sum, { stats: [stat] }) => sum + stat.deltaValue * stat.addedPoints!, 0),
  );
  const holds = (waiting: number, place: number) =>
    after[place]!.every((score, index) => (score - before[place]![index]!) * Math.sign(waiting) >= Math.abs(waiting));
  // A team for which they come to nothing says nothing. If they do for both, a point may still belong to another set.
  return sums.some(Boolean) && sums.every(holds);
}

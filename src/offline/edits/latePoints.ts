import { countOf, type GameEditScoreVm, mayEdit, type Side, STAT, scoreOf, sideOf } from '../gameRecord';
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

/** Each team's score, and how much of it nobody has counted. */
const scoresOf = (game: GameEditScoreVm): number[][] =>
  SIDES.map(side => {
    const score = scoreOf(game[`team${side}Score`]);
    return [score, score - countedOf(game, side)];
  });

/** How a game stands before points are counted that a final score may hold later. A game of sets isn't decided by them. */
export const scoresBefore = (path: string, game: GameEditScoreVm, request: any): number[][] | undefined =>
  nameOf(path).startsWith('live/') && isScoring(request) && mayEdit(game) && !isDecided(game) && !game.isBestOfX
    ? scoresOf(game)
    : undefined;

export const areLate = ({ data, retryCount, addedTime }: BackgroundTask): boolean =>
  !!data?.scoresBefore && (retryCount > 0 || Date.parse(addedTime) < Date.now() - LATE);

/** Whether the score of the newest game holds a game's waiting points, the oldest of which come first. */
export function areInScore(points: BackgroundTask[], newest: GameEditScoreVm): boolean {
  if (!isDecided(newest) || isUnderWay(newest)) return false;
  const before = points[0]!.data.scoresBefore!;
  const steps = points.map(({ data }) => data.replayData!.jsonData as unknown as StatStep);
  return scoresOf(newest).every((scores, place) => {
    const own = steps.filter(({ teamId }) => sideOf(newest, teamId) === SIDES[place]);
    const waiting = own.reduce((sum, { stats: [stat] }) => sum + stat.deltaValue * stat.addedPoints!, 0);
    // A team for which nothing waits may have been right before.
    const short = own.length ? Math.max(waiting, 1) : 0;
    return scores.every((score, index) => score - before[place]![index]! >= short);
  });
}

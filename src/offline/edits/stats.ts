import {
  editorLevel,
  type GameEditScoreVm,
  type GameStatItem,
  mayEdit,
  parseCount,
  parseScore,
  periodIndexOf,
  periodsOf,
  type Side,
  STAT,
  sideOf,
} from '../gameRecord';
import { refuse, refuseInvalid, requireEditor, requireSide } from './refusals';

const METHOD = 'GameApi.SaveTeamStats';

/** A change of one stat by `deltaValue`, made on the live score sheet. */
export interface StatStep {
  teamId: unknown;
  memberId?: unknown;
  currentPeriodId?: number;
  stats: [GameStatItem & { deltaValue: number }];
}

const requireStat = ({ stats }: StatStep) => (stats?.length === 1 && stats[0] ? stats[0] : refuseInvalid('Stats'));

/** Finds a stat in a list, or adds it. */
function findOrAddStat(list: GameStatItem[], { statId, statName, statAcronym, addedPoints, statType }: GameStatItem) {
  const found = list.find(item => item.statId === statId);
  if (found) return found;
  const added: GameStatItem = { statId, statValue: 0, statName, statAcronym, addedPoints, statType };
  list.push(added);
  return added;
}

function addPoints(game: GameEditScoreVm, side: Side, points: number, periodId?: number): void {
  if (!points) return;
  const score = `team${side}Score` as const;
  const period = periodsOf(game)[periodIndexOf(game, periodId)];
  if (period) period[score] = parseScore(period[score]) + points;
  if (!game.isBestOfX) game[score] = String(parseScore(game[score]) + points);
}

function countForTeam(game: GameEditScoreVm, side: Side, step: StatStep): GameStatItem {
  const item = requireStat(step);
  const stats = `team${side}Stats` as const;
  game[stats] ??= [];
  const count = findOrAddStat(game[stats], item);
  count.statValue = parseCount(count.statValue) + item.deltaValue;
  const place = periodIndexOf(game, step.currentPeriodId);
  if (game.isBestOfX && place >= 0) {
    count.periodStat = { ...count.periodStat, [place]: parseCount(count.periodStat?.[place]) + item.deltaValue };
  }
  return count;
}

/** Changes a team's stat, and the score with it. */
export function stepTeamStat(game: GameEditScoreVm, step: StatStep): GameEditScoreVm {
  const item = requireStat(step);
  const side = requireSide(game, step.teamId);
  requireEditor(game, METHOD);
  if (item.statType !== STAT.TEAM && item.statType !== STAT.BOTH) refuseInvalid('Stats');
  const { addedPoints = 0 } = countForTeam(game, side, step);
  addPoints(game, side, item.deltaValue * Math.max(addedPoints, 0), step.currentPeriodId);
  return game;
}

/** Changes a player's stat, and the score with it. If the team's own members do so, the score doesn't change. */
export function stepPlayerStat(game: GameEditScoreVm, step: StatStep): GameEditScoreVm {
  const item = requireStat(step);
  const side = requireSide(game, step.teamId);
  if (!mayEdit(game)) {
    if (!game.canInputStats) refuse('screens.game.gameOfflineProcessor.statsAreLocked');
    const isClosed = item.limitedVisibility || item.studentsNotEdit;
    if (isClosed || editorLevel(game, step.teamId) < (item.editorType ?? 0)) requireEditor(game, METHOD);
  }
  if (item.statType !== STAT.PLAYER && item.statType !== STAT.BOTH) refuseInvalid('Stats');
  const member =
    game[`team${side}GameMembers`]?.find(({ memberId }) => memberId === step.memberId) ?? refuseInvalid('Member Id');

  member.stats ??= [];
  const count = findOrAddStat(member.stats, item);
  count.statValue = parseCount(count.statValue) + item.deltaValue;
  if (mayEdit(game)) {
    addPoints(game, side, item.deltaValue * Math.max(count.addedPoints ?? 0, 0), step.currentPeriodId);
  }
  if (item.statType === STAT.BOTH) countForTeam(game, side, step);
  return game;
}

export interface MemberStats {
  teamId: unknown;
  memberId: unknown;
  /** The stats that the user has typed. */
  stats: { statId: GameStatItem['statId']; statValue: string }[];
}

/** Adds the player's other stats to the typed ones, except those that only teams have. */
export function memberStatsOf(game: GameEditScoreVm, request: MemberStats): MemberStats {
  const side = sideOf(game, request.teamId);
  const member = side && game[`team${side}GameMembers`]?.find(({ memberId }) => memberId === request.memberId);
  const typed = new Map(request.stats.map(({ statId, statValue }) => [statId, statValue]));
  const stats = member?.stats
    ?.filter(({ statType }) => statType !== STAT.TEAM)
    .map(({ statId, statValue }) => ({ statId, statValue: typed.get(statId) ?? String(statValue ?? '') }));
  return stats ? { ...request, stats } : request;
}

/** Sets a player's stats to the typed values. The score and the team's stats stay as they are. */
export function saveMemberStats(game: GameEditScoreVm, { teamId, memberId, stats }: MemberStats): GameEditScoreVm {
  if (!stats) refuseInvalid('Stats');
  const side = requireSide(game, teamId);
  requireEditor(game, METHOD);
  const member = game[`team${side}GameMembers`]?.find(one => one.memberId === memberId) ?? refuseInvalid('Member Id');
  member.stats ??= [];
  for (const { statId, statValue } of stats) {
    const count = findOrAddStat(member.stats, { statId });
    if (count.statType === STAT.TEAM) refuseInvalid('Stats');
    count.statValue = parseCount(statValue);
  }
  return game;
}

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

/** One step of a count on the live score sheet. */
export interface StatStep {
  teamId: unknown;
  memberId?: unknown;
  currentPeriodId?: number;
  stats: [GameStatItem & { deltaValue: number }];
}

const itemOf = ({ stats }: StatStep) => (stats?.length === 1 && stats[0] ? stats[0] : refuseInvalid('Stats'));

/** Finds a count, or begins it. */
function countIn(list: GameStatItem[], { statId, statName, statAcronym, addedPoints, statType }: GameStatItem) {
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
  const item = itemOf(step);
  const stats = `team${side}Stats` as const;
  game[stats] ??= [];
  const count = countIn(game[stats], item);
  count.statValue = parseCount(count.statValue) + item.deltaValue;
  const place = periodIndexOf(game, step.currentPeriodId);
  if (game.isBestOfX && place >= 0) {
    count.periodStat = { ...count.periodStat, [place]: parseCount(count.periodStat?.[place]) + item.deltaValue };
  }
  return count;
}

/** A team's count goes up or down, and its score with it. */
export function stepTeamStat(game: GameEditScoreVm, step: StatStep): GameEditScoreVm {
  const item = itemOf(step);
  const side = requireSide(game, step.teamId);
  requireEditor(game, METHOD);
  if (item.statType !== STAT.TEAM && item.statType !== STAT.BOTH) refuseInvalid('Stats');
  const { addedPoints = 0 } = countForTeam(game, side, step);
  addPoints(game, side, item.deltaValue * Math.max(addedPoints, 0), step.currentPeriodId);
  return game;
}

/** A player's count goes up or down. Members of the teams may count too, where the game lets them, but don't score. */
export function stepPlayerStat(game: GameEditScoreVm, step: StatStep): GameEditScoreVm {
  const item = itemOf(step);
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
  const count = countIn(member.stats, item);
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
  /** Those that were typed. */
  stats: { statId: GameStatItem['statId']; statValue: string }[];
}

/** All counts of the player but those that only teams have, with what was typed. */
export function memberStatsOf(game: GameEditScoreVm, request: MemberStats): MemberStats {
  const side = sideOf(game, request.teamId);
  const member = side && game[`team${side}GameMembers`]?.find(({ memberId }) => memberId === request.memberId);
  const typed = new Map(request.stats.map(({ statId, statValue }) => [statId, statValue]));
  const stats = member?.stats
    ?.filter(({ statType }) => statType !== STAT.TEAM)
    .map(({ statId, statValue }) => ({ statId, statValue: typed.get(statId) ?? String(statValue ?? '') }));
  return stats ? { ...request, stats } : request;
}

/** Sets a player's counts as they were typed; scores and team counts stay as they are. */
export function saveMemberStats(game: GameEditScoreVm, { teamId, memberId, stats }: MemberStats): GameEditScoreVm {
  if (!stats) refuseInvalid('Stats');
  const side = requireSide(game, teamId);
  requireEditor(game, METHOD);
  const member = game[`team${side}GameMembers`]?.find(one => one.memberId === memberId) ?? refuseInvalid('Member Id');
  member.stats ??= [];
  for (const { statId, statValue } of stats) {
    const count = countIn(member.stats, { statId });
    if (count.statType === STAT.TEAM) refuseInvalid('Stats');
    count.statValue = parseCount(statValue);
  }
  return game;
}

import type { BackgroundTask } from '../BackgroundTaskService';
import type { NamedGame } from '../gameKeys';
import { type GameEditScoreVm, STAT, sideOf } from '../gameRecord';
import { nameOf, requestOver } from './edits';
import type { ScoreEdits } from './finalScore';
import type { Attendance, PlayersAttendance } from './roster';
import type { MemberStats, StatStep } from './stats';

/** What a later edit leaves of an older one; undefined where that has nothing more to say. */
type Left<Older = any, Later = any> = (older: Older, later: Later, game?: GameEditScoreVm) => Older | undefined;

const nothing: Left = () => undefined;
const unlessSame =
  (field: string): Left =>
  (older, later) =>
    older[field] === later[field] ? undefined : older;

const saysResult = ({ gameResult, isResultFound }: ScoreEdits) => gameResult !== undefined || !!isResultFound;
const unlessDecided: Left = (older, later) => (saysResult(later) ? undefined : older);

/** The fields that a later record hasn't, and those of the records in it. */
const without = (older: object, later: any): object =>
  Object.fromEntries(
    Object.entries(older).flatMap(([field, value]) => {
      if (!(field in later)) return [[field, value]];
      const left = value && typeof value === 'object' ? without(value, later[field]) : {};
      return Object.keys(left).length ? [[field, left]] : [];
    }),
  );

const scoreLeft: Left<ScoreEdits & NamedGame, ScoreEdits> = (older, later) => {
  // Older versions have kept no more than the whole form.
  if ('periodDetails' in older || 'periodDetails' in later) return undefined;
  const { gameId, gameType, isResultFound, ...edits } = older;
  const left: ScoreEdits = without(edits, later);
  if (saysResult(later)) delete left.gameResult;
  if (!Object.keys(left).length) return undefined;
  // A result that follows from the scores does so with those that are left.
  return { ...left, gameId, gameType, isResultFound: saysResult(later) ? later.isResultFound : isResultFound };
};

const isScoring = ({ stats: [stat] }: StatStep) => Number(stat.addedPoints) > 0;

const stepBeforeScore: Left<StatStep, ScoreEdits> = (step, score, game) => {
  const side = game && sideOf(game, step.teamId);
  const isTyped = side ? `team${side}Score` in score : 'team1Score' in score || 'team2Score' in score;
  return isTyped && isScoring(step) ? undefined : step;
};

/** A player's count that was typed since stays; the points still count for the team, where it counts them too. */
const stepBeforeStats: Left<StatStep, MemberStats> = (step, { memberId, stats }) => {
  const [{ statId, statType }] = step.stats;
  if (memberId !== step.memberId || !stats.some(one => one.statId === statId)) return step;
  if (!isScoring(step)) return undefined;
  return statType === STAT.BOTH ? { ...step, memberId: '' } : step;
};

const statsLeft: Left<MemberStats, MemberStats> = (older, later) => {
  if (older.memberId !== later.memberId) return older;
  const stats = older.stats.filter(({ statId }) => !later.stats.some(one => one.statId === statId));
  return stats.length ? { ...older, stats } : undefined;
};

const attendanceLeft: Left<PlayersAttendance, PlayersAttendance> = (older, later) => {
  const entered = [...later.team1PlayersAttendance, ...later.team2PlayersAttendance].map(({ memberId }) => memberId);
  const [team1PlayersAttendance, team2PlayersAttendance] = ([1, 2] as const).map(side =>
    older[`team${side}PlayersAttendance`].filter(({ memberId }) => !entered.includes(memberId)),
  ) as [Attendance[], Attendance[]];
  const isNothing = !team1PlayersAttendance.length && !team2PlayersAttendance.length;
  return isNothing ? undefined : { ...older, team1PlayersAttendance, team2PlayersAttendance };
};

/** By the older edit and the later one. Any other two leave each other alone. */
const LEFT: Record<string, Record<string, Left>> = {
  savescore: { savescore: scoreLeft },
  calcgameresult: { savescore: unlessDecided },
  'live/teams/stats': { savescore: stepBeforeScore },
  'live/players/stats': { savescore: stepBeforeScore, savememberstats: stepBeforeStats },
  savememberstats: { savememberstats: statsLeft },
  saveplayersattendance: { saveplayersattendance: attendanceLeft },
  updatejerseynumber: { updatejerseynumber: unlessSame('teamMemberId'), resetjerseynumbers: nothing },
  // It was to empty the numbers before it, not those that were entered since.
  resetjerseynumbers: { updatejerseynumber: nothing, resetjerseynumbers: nothing },
  updateisplaying: { updateisplaying: unlessSame('teamMemberId') },
  changeplayingstate: { changeplayingstate: nothing, savescore: unlessDecided },
  changecurrentperiod: { changecurrentperiod: nothing },
  changeperiodtimelength: { changeperiodtimelength: unlessSame('currentPeriodId') },
};

const editOf = ({ data }: BackgroundTask) => ({
  name: nameOf(data?.replayData?.apiUrl ?? ''),
  request: data?.edits ?? data?.replayData?.jsonData,
});

/**
 * What an older call may still say when it goes out after a later one, for others have changed the rest since. Undefined
 * where that is nothing.
 */
export function leftOf(
  older: BackgroundTask,
  later: BackgroundTask,
  game?: GameEditScoreVm,
): BackgroundTask | undefined {
  const [{ name, request }, after] = [editOf(older), editOf(later)];
  const left = LEFT[name]?.[after.name];
  const changed = left ? left(request, after.request, game) : request;
  if (changed === request) return older;
  if (!changed) return undefined;
  const { replayData, edits } = older.data;
  if (!edits) {
    // A step of nobody is one of the team.
    const apiUrl = changed.memberId === '' ? replayData!.apiUrl.replace('/players/', '/teams/') : replayData!.apiUrl;
    return { ...older, data: { replayData: { ...replayData!, apiUrl, jsonData: changed } } };
  }
  const jsonData = game ? requestOver(replayData!.apiUrl, game, changed) : replayData!.jsonData;
  return { ...older, data: { replayData: { ...replayData!, jsonData }, edits: changed } };
}

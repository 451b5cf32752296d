import type { GameRef } from '../gameKeys';
import { type GameEditScoreVm, mayEdit, parseScore, periodIndexOf, periodsOf, STAT, sideOf } from '../gameRecord';
import type { BackgroundTask } from '../storedRecords';
import { buildRequest, type EditName, editNameOf } from './edits';
import { finalScoreOf, overtimesOf, periodKey, resultOf, type ScoreEdits } from './finalScore';
import { type Attendance, type CheckInRequest, type PlayersAttendance, playerOf } from './roster';
import type { MemberStats, StatStep } from './stats';

/**
 * Edits go out in the order they were made, but for a few that follow later ones: those of a member who has signed out
 * wait while the next one's go out, and a refused check-in waits alone.
 */

/** An edit that has become one of another kind, with its new path. */
type Turned = [path: string, edit: any];

/** What a later edit leaves of an older one, which goes out by `path`; undefined where that has nothing more to say. */
type Rebase<Older = any, Later = any> = (
  older: Older,
  later: Later,
  game: GameEditScoreVm | undefined,
  path: string,
) => Older | Turned | undefined;

const nothing: Rebase = () => undefined;
const unlessSame =
  (field: string): Rebase =>
  (older, later) =>
    older[field] === later[field] ? undefined : older;

const saysResult = ({ gameResult, isResultFound }: ScoreEdits) => gameResult !== undefined || !!isResultFound;
const unlessDecided: Rebase = (older, later) => (saysResult(later) ? undefined : older);

/** The fields that a later record hasn't, and those of the records in it. */
const without = (older: object, later: any): object =>
  Object.fromEntries(
    Object.entries(older).flatMap(([field, value]) => {
      if (!(field in later)) return [[field, value]];
      const left = value && typeof value === 'object' ? without(value, later[field]) : {};
      return Object.keys(left).length ? [[field, left]] : [];
    }),
  );

const rebaseScore: Rebase<ScoreEdits & GameRef, ScoreEdits> = (older, later) => {
  // Older versions have kept no more than the whole form.
  if ('periodDetails' in older || 'periodDetails' in later) return undefined;
  const { gameId, gameType, ...edits } = older;
  const decided = saysResult(later) && { gameResult: 0, isResultFound: true };
  const left = without(edits, { ...decided, ...later });
  return Object.keys(left).length ? { ...left, gameId, gameType } : undefined;
};

/** The key of the period that a step counts for. */
function periodOf(game: GameEditScoreVm, { currentPeriodId }: StatStep): string {
  const period = periodsOf(game)[periodIndexOf(game, currentPeriodId)];
  return period ? periodKey(period) : '';
}
export const isScoring = ({ stats: [stat] }: StatStep) => Number(stat.addedPoints) > 0;

/** What is still to be told of points that are in the score: how many the player has, as the game shows it. */
function playersCount(step: StatStep & GameRef, game?: GameEditScoreVm): Turned | undefined {
  const { gameId, gameType, teamId, memberId } = step;
  const side = game && sideOf(game, teamId);
  const member = side && game[`team${side}GameMembers`]?.find(one => one.memberId === memberId);
  const count = member?.stats?.find(({ statId }) => statId === step.stats[0].statId);
  const stats = count && [{ statId: count.statId, statValue: String(count.statValue) }];
  return stats && ['/v3/games/savememberstats', { gameId, gameType, teamId, memberId, stats }];
}

/**
 * A typed score has the points that its author was shown: the server had 7:8, 2 points waited, somebody typed 9:8. After
 * that they would make it 11:8, so only the player's count is left of them.
 */
const stepBeforeScore: Rebase<StatStep & GameRef, ScoreEdits> = (step, score, game) => {
  const side = game && sideOf(game, step.teamId);
  const isTyped = side ? `team${side}Score` in score : 'team1Score' in score || 'team2Score' in score;
  return isTyped && isScoring(step) ? playersCount(step, game) : step;
};

/** Points that were counted since come on top of a score that goes out late: 9:8 was typed, 2 more make it 11:8. */
const scoreBeforeStep: Rebase<ScoreEdits, StatStep> = (score, step, game) => {
  const side = game && mayEdit(game) && sideOf(game, step.teamId);
  if (!side || !isScoring(step)) return score;
  const field = `team${side}Score` as const;
  const [{ deltaValue, addedPoints }] = step.stats;
  const raised = (scores: Pick<ScoreEdits, 'team1Score' | 'team2Score'>) =>
    field in scores && { [field]: String(parseScore(scores[field]) + deltaValue * addedPoints!) };
  const key = periodOf(game, step);
  const inPeriod = score.periodScores?.[key];
  return {
    ...score,
    ...(!game.isBestOfX && raised(score)),
    ...(inPeriod && { periodScores: { ...score.periodScores, [key]: { ...inPeriod, ...raised(inPeriod) } } }),
  };
};

/** A player's count that was typed since stays; the points still count for the team, where it counts them too. */
const stepBeforeStats: Rebase<StatStep, MemberStats> = (step, { memberId, stats }, _game, path) => {
  const [{ statId, statType }] = step.stats;
  if (memberId !== step.memberId || !stats.some(one => one.statId === statId)) return step;
  if (!isScoring(step)) return undefined;
  return statType === STAT.BOTH ? [path.replace('/players/', '/teams/'), { ...step, memberId: '' }] : step;
};

const rebaseStats: Rebase<MemberStats, MemberStats> = (older, later) => {
  if (older.memberId !== later.memberId) return older;
  const stats = older.stats.filter(({ statId }) => !later.stats.some(one => one.statId === statId));
  return stats.length ? { ...older, stats } : undefined;
};

const rebaseAttendance: Rebase<PlayersAttendance, PlayersAttendance> = (older, later) => {
  const entered = [...later.team1PlayersAttendance, ...later.team2PlayersAttendance].map(({ memberId }) => memberId);
  const [team1PlayersAttendance, team2PlayersAttendance] = ([1, 2] as const).map(side =>
    older[`team${side}PlayersAttendance`].filter(({ memberId }) => !entered.includes(memberId)),
  ) as [Attendance[], Attendance[]];
  const isNothing = !team1PlayersAttendance.length && !team2PlayersAttendance.length;
  return isNothing ? undefined : { ...older, team1PlayersAttendance, team2PlayersAttendance };
};

/** A refused check-in waits until somebody has entered anew whether the player came. */
const rebaseCheckIn: Rebase<CheckInRequest, any> = (checkIn, later, game) => {
  const player = game && playerOf(game, checkIn);
  if (!player) return checkIn;
  const { entityId, team1PlayersAttendance = [], team2PlayersAttendance = [] } = later;
  const entered = entityId ? [playerOf(game, later)] : [...team1PlayersAttendance, ...team2PlayersAttendance];
  return entered.some(one => one?.memberId === player.memberId) ? undefined : checkIn;
};

/** By the older edit and the later one. Any other two leave each other alone. */
const REBASE_RULES: { [Older in EditName]?: { [Later in EditName]?: Rebase } } = {
  savescore: {
    savescore: rebaseScore,
    'live/teams/stats': scoreBeforeStep,
    'live/players/stats': scoreBeforeStep,
  },
  calcgameresult: { savescore: unlessDecided },
  'live/teams/stats': { savescore: stepBeforeScore },
  'live/players/stats': { savescore: stepBeforeScore, savememberstats: stepBeforeStats },
  savememberstats: { savememberstats: rebaseStats },
  saveplayersattendance: { saveplayersattendance: rebaseAttendance },
  checkinplayer: { checkinplayer: rebaseCheckIn, saveplayersattendance: rebaseCheckIn },
  updatejerseynumber: { updatejerseynumber: unlessSame('teamMemberId'), resetjerseynumbers: nothing },
  // It was to empty the numbers before it, not those that were entered since.
  resetjerseynumbers: { updatejerseynumber: nothing, resetjerseynumbers: nothing },
  updateisplaying: { updateisplaying: unlessSame('teamMemberId') },
  changeplayingstate: { changeplayingstate: nothing, savescore: unlessDecided },
  changecurrentperiod: { changecurrentperiod: nothing },
  changeperiodtimelength: { changeperiodtimelength: unlessSame('currentPeriodId') },
};

const editOf = ({ data }: Pick<BackgroundTask, 'data'>): { name: EditName; request: any } => ({
  name: editNameOf(data?.replayData?.apiUrl ?? ''),
  request: data?.edits ?? data?.replayData?.jsonData,
});

/** What an edit names of a final score. */
function namedBy(task: BackgroundTask, game: GameEditScoreVm): ScoreEdits {
  const { name, request } = editOf(task);
  if (name === 'savescore') return request;
  if (!name.startsWith('live/') || !isScoring(request)) return {};
  const points = { [`team${sideOf(game, request.teamId)}Score`]: '' };
  return { ...points, periodScores: { [periodOf(game, request)]: points } };
}

/**
 * Whoever decides a game does so on what the page shows. What of that is another member's edit that still waits on this
 * device, the server hears with the decision: it has 7:8, 2 points wait, and who types 10 for the second team decides 9:10.
 */
export function withShown(edits: ScoreEdits, game: GameEditScoreVm, others: BackgroundTask[]): ScoreEdits {
  if (!others.length || !saysResult(edits)) return edits;
  const { periodDetails, deletedPeriods, ...outcome } = finalScoreOf(game, edits);
  const periodScores = Object.fromEntries(
    periodDetails.map(({ team1Score, team2Score, ...period }) => [periodKey(period), { team1Score, team2Score }]),
  );
  const shown = { ...outcome, periodScores, overtimes: overtimesOf(periodDetails).length };
  const unnamed = [edits, ...others.map(task => namedBy(task, game))].reduce<object>(without, shown);
  const isResultFound = String(resultOf(outcome, game)) === String(outcome.gameResult);
  return { ...edits, ...without(shown, unnamed), isResultFound };
}

/** A waiting call with what is left of its edit. */
function withLeft(task: BackgroundTask, left: any, game?: GameEditScoreVm): BackgroundTask | undefined {
  if (!left) return undefined;
  const { replayData, edits } = task.data;
  const [apiUrl, edit] = Array.isArray(left) ? left : [replayData!.apiUrl, left];
  const jsonData = game ? buildRequest(apiUrl, game, edit) : edit;
  const call = { ...replayData!, apiUrl, jsonData };
  const saysMore = !!edits || jsonData !== edit;
  return { ...task, data: saysMore ? { replayData: call, edits: edit } : { ...task.data, replayData: call } };
}

/**
 * What an older call may still say when it goes out after a later one, for others have changed the rest since. Undefined
 * where that is nothing.
 */
export function rebaseCall(
  older: BackgroundTask,
  later: Pick<BackgroundTask, 'data'>,
  game?: GameEditScoreVm,
): BackgroundTask | undefined {
  const [{ name, request }, after] = [editOf(older), editOf(later)];
  const rule = REBASE_RULES[name]?.[after.name];
  if (!rule) return older;
  const left = rule(request, after.request, game, older.data.replayData!.apiUrl);
  return left === request ? older : withLeft(older, left, game);
}

/** What a call with late points still says once a score holds them. */
export const countLeftOf = (points: BackgroundTask, game?: GameEditScoreVm): BackgroundTask | undefined =>
  withLeft(points, playersCount(editOf(points).request, game), game);

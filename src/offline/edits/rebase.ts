import type { GameRef } from '../gameKeys';
import { type GameEditScoreVm, mayEdit, parseScore, periodIndexOf, periodsOf, STAT, sideOf } from '../gameRecord';
import type { BackgroundTask } from '../storedRecords';
import { buildRequest, type EditName, type EditRequest, editNameOf } from './edits';
import { finalScoreOf, overtimesOf, periodKey, resultOf, type ScoreEdits } from './finalScore';
import { type Attendance, type CheckInRequest, type PlayersAttendance, playerOf } from './roster';
import type { MemberStats, StatStep } from './stats';

/**
 * Pending edits are sent in the order in which they were made, with two exceptions. The edits of a member who has
 * signed out wait until that member signs in again, but the next member's edits are sent. And a refused check-in
 * doesn't block later edits. In both cases an older edit reaches the server after a later one, and must not undo it. So
 * the older edit is rebased: only the part that is still valid stays.
 */

/** The endpoint of an edit, and what the edit changes. */
interface Edit<Request = any> {
  path: string;
  request: Request;
}

/** Returns what is still to be sent of the older edit: the same object if it is unchanged, undefined if nothing is. */
type Rule<Older, Later> = (older: Edit<Older>, later: Edit<Later>, game?: GameEditScoreVm) => Edit | undefined;

const drop: Rule<unknown, unknown> = () => undefined;

const dropIfSame =
  <Field extends string>(field: Field): Rule<Record<Field, unknown>, Record<Field, unknown>> =>
  (older, later) =>
    older.request[field] === later.request[field] ? undefined : older;

const saysResult = ({ gameResult, isResultFound }: ScoreEdits) => gameResult !== undefined || !!isResultFound;
const dropIfDecided: Rule<unknown, ScoreEdits> = (older, later) => (saysResult(later.request) ? undefined : older);

/** The fields of `older` that `later` doesn't have. Records inside them are compared field by field, too. */
const without = (older: object, later: any): object =>
  Object.fromEntries(
    Object.entries(older).flatMap(([field, value]) => {
      if (!(field in later)) return [[field, value]];
      const rest = value && typeof value === 'object' ? without(value, later[field]) : {};
      return Object.keys(rest).length ? [[field, rest]] : [];
    }),
  );

const rebaseScore: Rule<ScoreEdits, ScoreEdits> = (older, later) => {
  // Older versions stored the whole form, which doesn't tell what the user changed.
  if ('periodDetails' in older.request || 'periodDetails' in later.request) return undefined;
  const { gameId, gameType, ...edits } = older.request as ScoreEdits & GameRef;
  const decided = saysResult(later.request) && { gameResult: 0, isResultFound: true };
  const rest = without(edits, { ...decided, ...later.request });
  return Object.keys(rest).length ? { ...older, request: { ...rest, gameId, gameType } } : undefined;
};

/** The `periodKey` of the period in which a stat was counted. */
function periodKeyOf(game: GameEditScoreVm, { currentPeriodId }: StatStep): string {
  const period = periodsOf(game)[periodIndexOf(game, currentPeriodId)];
  return period ? periodKey(period) : '';
}
export const isScoring = ({ stats: [stat] }: StatStep) => Number(stat.addedPoints) > 0;

/**
 * Replaces points that the team's score already includes. Only the player's own count is still to be sent. It is sent
 * as a number, because a step would raise the score again.
 */
function playerCountEdit({ request }: Edit<StatStep>, game?: GameEditScoreVm): Edit<MemberStats & GameRef> | undefined {
  const { gameId, gameType, teamId, memberId, stats: steps } = request as StatStep & GameRef;
  const side = game && sideOf(game, teamId);
  const member = side && game[`team${side}GameMembers`]?.find(one => one.memberId === memberId);
  const count = member?.stats?.find(({ statId }) => statId === steps[0].statId);
  if (!count) return undefined;
  const stats = [{ statId: count.statId, statValue: String(count.statValue) }];
  return { path: '/v3/games/savememberstats', request: { gameId, gameType, teamId, memberId, stats } };
}

/**
 * A typed score includes the points that its author saw. Example: the server had 7:8, 2 points were pending, and
 * somebody typed 9:8. If the points were still added, the score would be 11:8.
 */
const rebaseStepOntoScore: Rule<StatStep, ScoreEdits> = (step, { request: score }, game) => {
  const side = game && sideOf(game, step.request.teamId);
  const isTyped = side ? `team${side}Score` in score : 'team1Score' in score || 'team2Score' in score;
  return isTyped && isScoring(step.request) ? playerCountEdit(step, game) : step;
};

/** Points that were counted after a score was typed are added to it. Example: after 9:8, 2 more points make it 11:8. */
const rebaseScoreOntoStep: Rule<ScoreEdits, StatStep> = (score, { request: step }, game) => {
  const side = game && mayEdit(game) && sideOf(game, step.teamId);
  if (!side || !isScoring(step)) return score;
  const field = `team${side}Score` as const;
  const [{ deltaValue, addedPoints }] = step.stats;
  const raised = (scores: Pick<ScoreEdits, 'team1Score' | 'team2Score'>) =>
    field in scores && { [field]: String(parseScore(scores[field]) + deltaValue * addedPoints!) };
  const { periodScores } = score.request;
  const key = periodKeyOf(game, step);
  const inPeriod = periodScores?.[key];
  const request = {
    ...score.request,
    ...(!game.isBestOfX && raised(score.request)),
    ...(inPeriod && { periodScores: { ...periodScores, [key]: { ...inPeriod, ...raised(inPeriod) } } }),
  };
  return { ...score, request };
};

/**
 * If somebody has typed the player's number later, the step no longer changes it, but its points still count for the
 * team. But points can't be sent for the team if only players have this stat. Then the step stays as it is.
 */
const rebaseStepOntoStats: Rule<StatStep, MemberStats> = (step, { request: { memberId, stats } }) => {
  const [{ statId, statType }] = step.request.stats;
  if (memberId !== step.request.memberId || !stats.some(one => one.statId === statId)) return step;
  if (!isScoring(step.request)) return undefined;
  if (statType !== STAT.BOTH) return step;
  return { path: step.path.replace('/players/', '/teams/'), request: { ...step.request, memberId: '' } };
};

const rebaseStats: Rule<MemberStats, MemberStats> = (older, { request: later }) => {
  if (older.request.memberId !== later.memberId) return older;
  const stats = older.request.stats.filter(({ statId }) => !later.stats.some(one => one.statId === statId));
  return stats.length ? { ...older, request: { ...older.request, stats } } : undefined;
};

const rebaseAttendance: Rule<PlayersAttendance, PlayersAttendance> = (older, { request: later }) => {
  const entered = [...later.team1PlayersAttendance, ...later.team2PlayersAttendance].map(({ memberId }) => memberId);
  const withoutEntered = (team: Attendance[]) => team.filter(({ memberId }) => !entered.includes(memberId));
  const team1PlayersAttendance = withoutEntered(older.request.team1PlayersAttendance);
  const team2PlayersAttendance = withoutEntered(older.request.team2PlayersAttendance);
  if (!team1PlayersAttendance.length && !team2PlayersAttendance.length) return undefined;
  return { ...older, request: { ...older.request, team1PlayersAttendance, team2PlayersAttendance } };
};

/** Drops a refused check-in if the same player is checked in again. */
const dropIfCheckedIn: Rule<CheckInRequest, CheckInRequest> = (checkIn, { request: later }, game) => {
  const player = game && playerOf(game, checkIn.request);
  const isSame = player && later.entityId && playerOf(game, later)?.memberId === player.memberId;
  return isSame ? undefined : checkIn;
};
/** Drops a refused check-in if somebody enters whether this player came. */
const dropIfAttendanceEntered: Rule<CheckInRequest, PlayersAttendance> = (checkIn, { request: later }, game) => {
  const player = game && playerOf(game, checkIn.request);
  const { team1PlayersAttendance = [], team2PlayersAttendance = [] } = later;
  const entered = [...team1PlayersAttendance, ...team2PlayersAttendance];
  return player && entered.some(({ memberId }) => memberId === player.memberId) ? undefined : checkIn;
};

/** The rules by the older edit, then by the later one. Edits without a rule don't affect each other. */
const REBASE_RULES: {
  [Older in EditName]?: { [Later in EditName]?: Rule<EditRequest<Older>, EditRequest<Later>> };
} = {
  savescore: {
    savescore: rebaseScore,
    'live/teams/stats': rebaseScoreOntoStep,
    'live/players/stats': rebaseScoreOntoStep,
  },
  calcgameresult: { savescore: dropIfDecided },
  'live/teams/stats': { savescore: rebaseStepOntoScore },
  'live/players/stats': { savescore: rebaseStepOntoScore, savememberstats: rebaseStepOntoStats },
  savememberstats: { savememberstats: rebaseStats },
  saveplayersattendance: { saveplayersattendance: rebaseAttendance },
  checkinplayer: { checkinplayer: dropIfCheckedIn, saveplayersattendance: dropIfAttendanceEntered },
  updatejerseynumber: { updatejerseynumber: dropIfSame('teamMemberId'), resetjerseynumbers: drop },
  // A reset was meant for the numbers of its time. If it were sent now, it would delete those that were entered since.
  resetjerseynumbers: { updatejerseynumber: drop, resetjerseynumbers: drop },
  updateisplaying: { updateisplaying: dropIfSame('teamMemberId') },
  changeplayingstate: { changeplayingstate: drop, savescore: dropIfDecided },
  changecurrentperiod: { changecurrentperiod: drop },
  changeperiodtimelength: { changeperiodtimelength: dropIfSame('currentPeriodId') },
};

const editOf = ({ data }: Pick<BackgroundTask, 'data'>): Edit => ({
  path: data?.replayData?.apiUrl ?? '',
  request: data?.edits ?? data?.replayData?.jsonData,
});

/** The fields of a final score that a pending edit changes. */
function scoreFieldsOf(task: BackgroundTask, game: GameEditScoreVm): ScoreEdits {
  const { path, request } = editOf(task);
  const name = editNameOf(path);
  if (name === 'savescore') return request;
  if (!name.startsWith('live/') || !isScoring(request)) return {};
  const points = { [`team${sideOf(game, request.teamId)}Score`]: '' };
  return { ...points, periodScores: { [periodKeyOf(game, request)]: points } };
}

/**
 * When a member decides a game, the score on the page counts. It may include pending edits of `others` on this device,
 * which the server doesn't know yet, so they are sent with the decision. Example: the server has 7:8, 2 points for the
 * first team are pending, and the user types 10 for the second team. Then the game ends 9:10.
 */
export function withShown(edits: ScoreEdits, game: GameEditScoreVm, others: BackgroundTask[]): ScoreEdits {
  if (!others.length || !saysResult(edits)) return edits;
  const { periodDetails, deletedPeriods, ...outcome } = finalScoreOf(game, edits);
  const periodScores = Object.fromEntries(
    periodDetails.map(({ team1Score, team2Score, ...period }) => [periodKey(period), { team1Score, team2Score }]),
  );
  const shown = { ...outcome, periodScores, overtimes: overtimesOf(periodDetails).length };
  const unchanged = [edits, ...others.map(task => scoreFieldsOf(task, game))].reduce<object>(without, shown);
  const isResultFound = String(resultOf(outcome, game)) === String(outcome.gameResult);
  return { ...edits, ...without(shown, unchanged), isResultFound };
}

/** Replaces the edit of a pending call. The call is removed if there is no edit left. */
function withEdit(task: BackgroundTask, edit?: Edit, game?: GameEditScoreVm): BackgroundTask | undefined {
  if (!edit) return undefined;
  const { path, request } = edit;
  const jsonData = game ? buildRequest(path, game, request) : request;
  const replayData = { ...task.data.replayData!, apiUrl: path, jsonData };
  const saysMore = !!task.data.edits || jsonData !== request;
  return { ...task, data: saysMore ? { replayData, edits: request } : { ...task.data, replayData } };
}

/** Returns an older call as it may still be sent after a later one, or undefined if nothing of it is valid any more. */
export function rebaseCall(
  older: BackgroundTask,
  later: Pick<BackgroundTask, 'data'>,
  game?: GameEditScoreVm,
): BackgroundTask | undefined {
  const [olderEdit, laterEdit] = [editOf(older), editOf(later)];
  const rules: Partial<Record<EditName, Rule<any, any>>> | undefined = REBASE_RULES[editNameOf(olderEdit.path)];
  const rule = rules?.[editNameOf(laterEdit.path)];
  const rebased = rule ? rule(olderEdit, laterEdit, game) : olderEdit;
  return rebased === olderEdit ? older : withEdit(older, rebased, game);
}

/** Replaces a call with points that the score already includes by one that sends only the player's own count. */
export const keepPlayerCount = (points: BackgroundTask, game?: GameEditScoreVm): BackgroundTask | undefined =>
  withEdit(points, playerCountEdit(editOf(points), game), game);

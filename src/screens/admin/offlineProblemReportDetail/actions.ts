import { problemText } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { areInScore } from '@/offline/edits/latePoints';
import { fetchNewestGame, sendEdit } from '@/offline/sendEdit';
import type { BackgroundTask } from '@/offline/storedRecords';
import { loginAsMember } from '../loginAsMember';
import type { ReportedTask } from './queues';

/**
 * Sends a call. Doesn't send points that the game's score includes already, because they would count twice. The
 * member's own device still sends them for the players' statistics.
 */
async function sendReported(task: BackgroundTask, points: BackgroundTask[]): Promise<unknown> {
  if (!task.data.scoresBefore) return sendEdit(task);
  const newest = await fetchNewestGame(task);
  return newest && areInScore(points, newest) ? newest : sendEdit(task);
}

/** If the token has expired, refreshes it and retries. Doesn't retry if another user has signed in meanwhile. */
async function sendWithTokenRetry(task: BackgroundTask, points: BackgroundTask[]): Promise<unknown> {
  const session = SessionValues.get('number');
  try {
    return await sendReported(task, points);
  } catch (failure: any) {
    const isRenewed = failure.status === 403 && (await ApiService.tryRefreshToken());
    if (!isRenewed || session !== SessionValues.get('number')) throw failure;
    return sendReported(task, points);
  }
}

const OfflineProblemReportDetailService = {
  /**
   * Sends a reported call as the user who is signed in. If the call saves a form, only the member's own entries are
   * sent, with the server's newest values for the rest. `points` are the pending points for the same game.
   */
  replayAjax(
    task: ReportedTask,
    _replayAllKey: string | undefined,
    points: ReportedTask[],
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    const { replayData, edits, scoresBefore, resultBefore } = task.data ?? {};
    const { apiMethod, apiUrl, jsonData } = replayData ?? {};
    if (!apiUrl || (apiMethod !== 'get' && apiMethod !== 'post')) {
      onFailure({ code: 1, message: `This is no call: ${apiMethod} ${apiUrl}` });
    } else if (edits || scoresBefore || resultBefore || Number(jsonData?.currentPeriodId) < 0) {
      sendWithTokenRetry(task as BackgroundTask, points as BackgroundTask[]).then(onSuccess, failure =>
        onFailure({ code: 1, message: problemText(failure.problem), ...failure }),
      );
    } else ApiService[apiMethod](apiUrl, jsonData, onSuccess, onFailure);
  },
};

export const offlineProblemReportDetail = defineSlice('screens.admin.offlineProblemReportDetail', emptySlice(), {
  loginAsNormalUser: loginAsMember,
  /**
   * Only the newest call's reply counts. So if the user sends another call while a whole queue is being sent, the rest
   * of that queue isn't sent. `replayAllKey` is the key of that queue.
   */
  replayAjaxRequest: query(OfflineProblemReportDetailService.replayAjax, {
    args: (task, replayAllKey) => ({ task, replayAllKey }),
  }),
});

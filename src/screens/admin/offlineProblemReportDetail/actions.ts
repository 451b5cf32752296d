import { problemText } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';
import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { areInScore } from '@/offline/edits/latePoints';
import { fetchNewestGame, sendEdit } from '@/offline/sendEdit';
import type { BackgroundTask } from '@/offline/storedRecords';
import { loginAsMember } from '../loginAsMember';
import type { ReportedTask } from './queues';

/** Points that are in the score by now stay out of it; the member's own device still tells what the players have. */
async function sendReported(task: BackgroundTask, points: BackgroundTask[]): Promise<unknown> {
  if (!task.data.scoresBefore) return sendEdit(task);
  const newest = await fetchNewestGame(task);
  return newest && areInScore(points, newest) ? newest : sendEdit(task);
}

/** Once the sign-in has run out, the call goes out again with a new one, unless somebody else is signed in by then. */
async function sendSignedIn(task: BackgroundTask, points: BackgroundTask[]): Promise<unknown> {
  const session = SessionValues.get('number');
  try {
    return await sendReported(task, points);
  } catch (failure: any) {
    const isRenewed = failure.status === 403 && (await ApiService.renewSignIn());
    if (!isRenewed || session !== SessionValues.get('number')) throw failure;
    return sendReported(task, points);
  }
}

const OfflineProblemReportDetailService = {
  /**
   * Sends a reported call as whoever is signed in, and of a form what the member has entered. `points` are those that have
   * waited with it.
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
      sendSignedIn(task as BackgroundTask, points as BackgroundTask[]).then(onSuccess, failure =>
        onFailure({ code: 1, message: problemText(failure.problem), ...failure }),
      );
    } else ApiService[apiMethod](apiUrl, jsonData, onSuccess, onFailure);
  },
};

export const offlineProblemReportDetail = defineSlice('screens.admin.offlineProblemReportDetail', emptySlice(), {
  loginAsNormalUser: loginAsMember,
  /** One replay at a time: a further one ends the series in which a whole queue is sent, named by its key. */
  replayAjaxRequest: query(OfflineProblemReportDetailService.replayAjax, {
    args: (task, replayAllKey) => ({ task, replayAllKey }),
  }),
});

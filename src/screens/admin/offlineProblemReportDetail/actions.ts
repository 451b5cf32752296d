import { problemText } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import type { BackgroundTask } from '@/offline/BackgroundTaskService';
import { sendEdit } from '@/offline/sendEdit';
import { loginAsMember } from '../loginAsMember';
import type { ReportedTask } from './queues';

const OfflineProblemReportDetailService = {
  /** Sends a reported call as whoever is signed in, and of a form what the member has entered. */
  replayAjax(task: ReportedTask, _replayAllKey: string | undefined, onSuccess: OnSuccess, onFailure: OnFailure) {
    const { apiMethod, apiUrl, jsonData } = task.data?.replayData ?? {};
    if (!apiUrl || (apiMethod !== 'get' && apiMethod !== 'post')) {
      onFailure({ code: 1, message: `This is no call: ${apiMethod} ${apiUrl}` });
    } else if (task.data?.edits) {
      sendEdit(task as BackgroundTask).then(onSuccess, failure =>
        onFailure({ code: 1, message: problemText(failure.problem), ...failure }),
      );
    } else ApiService[apiMethod](apiUrl, jsonData, onSuccess, onFailure);
  },
};

export const offlineProblemReportDetail = defineSlice('screens.admin.offlineProblemReportDetail', emptySlice(), {
  loginAsNormalUser: loginAsMember,
  /** One replay at a time: a further one ends the series in which a whole queue is sent, named by its key. */
  replayAjaxRequest: loading(OfflineProblemReportDetailService.replayAjax, {
    args: (task, replayAllKey) => ({ task, replayAllKey }),
  }),
});

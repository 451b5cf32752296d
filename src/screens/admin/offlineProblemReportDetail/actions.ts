import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';
import { loginAsMember } from '../loginAsMember';
import type { TaskPlace } from './queues';

const OfflineProblemReportDetailService = {
  /** Sends a reported call as whoever is signed in. */
  replayAjax(
    method: string | undefined,
    url: string | undefined,
    body: Record<string, unknown> | undefined,
    _replayAllVO: TaskPlace | undefined,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    if (url && (method === 'get' || method === 'post')) ApiService[method](url, body, onSuccess, onFailure);
    else onFailure({ code: 1, message: `This is no call: ${method} ${url}` });
  },
};

export const offlineProblemReportDetail = defineSlice(
  'screens.admin.offlineProblemReportDetail',
  { ...emptySlice(), replayResponse: null as unknown },
  {
    loginAsNormalUser: loginAsMember,
    /** One replay at a time: a further one ends the series in which all are sent. */
    replayAjaxRequest: loading(OfflineProblemReportDetailService.replayAjax, {
      args: (method, url, vo, replayAllVO) => ({ method, url, vo, replayAllVO }),
      done: (state: any, { data }) => ({ ...state, replayResponse: data }),
    }),
  },
);

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, operation, query, type SliceState } from '@/core/store/slice';
import type { OfflineProblemReport } from '../offlineProblemReport';

const PATH = 'v3/admin/offlinereport';

const OfflineProblemReportListService = {
  searchReport(email: string, onSuccess: OnSuccess<OfflineProblemReport[] | null>, onFailure: OnFailure) {
    ApiService.get(`${PATH}/search?email=${encodeURIComponent(email)}`, {}, onSuccess, onFailure);
  },
  deleteReport(id: number, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(`${PATH}/delete?id=${encodeURIComponent(id)}`, {}, onSuccess, onFailure);
  },
};

type ReportListState = SliceState<OfflineProblemReport[]>;

export const offlineProblemReportList = defineSlice(
  'screens.admin.offlineProblemReportList',
  emptySlice() as ReportListState,
  {
    searchReport: query(OfflineProblemReportListService.searchReport, {
      args: email => ({ email }),
      done: (state: ReportListState, { data }) => ({ ...state, viewModel: data ?? [] }),
    }),
    deleteReport: operation(OfflineProblemReportListService.deleteReport, {
      args: id => ({ id }),
      done: (state: ReportListState, { start }) => ({
        ...state,
        viewModel: state.viewModel?.filter(({ id }) => id !== start.id) ?? null,
      }),
    }),
  },
);

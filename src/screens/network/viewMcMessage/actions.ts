import { unexpectedReply } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading } from '@/core/store/slice';

/** A message of a school's staff, as its receiver reads it. */
interface ViewMcMessageVm {
  subject: string;
  /** Markup. */
  body?: string;
  sendDate?: { resultText?: string };
  canReply?: boolean;
  /** The sender's member id. */
  sentBy: string;
}

export interface ViewMcMessageView {
  viewModel: ViewMcMessageVm;
}

function loadScreenView(
  entityId: string,
  entityType: string,
  messageHistoryId: string,
  onSuccess: OnSuccess<ViewMcMessageView>,
  onFailure: OnFailure,
) {
  const request = { entityId, entityType, messageHistoryId };
  /** A message that was deleted since has no view. */
  const succeed = (view: ViewMcMessageView) => (view.viewModel ? onSuccess(view) : onFailure(unexpectedReply()));
  ApiService.post('/v3/views/mobile/network/viewmessagehistory', request, succeed, onFailure);
}

export const viewMcMessage = defineSlice('screens.network.viewMcMessage', emptySlice<ViewMcMessageVm>(), {
  loadScreenView: loading(loadScreenView, { done: (state, { data }) => ({ ...state, viewModel: data.viewModel }) }),
});

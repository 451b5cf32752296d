import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { messageEndpoint } from '../messageEndpoint';

/** A message from a school's staff, as its recipient sees it. */
interface ViewMcMessageVm {
  subject: string;
  /** The text as it was typed, or markup. Show it with `bodyHtml`. */
  body?: string;
  sendDate?: { resultText?: string };
  canReply?: boolean;
  /** The sender's member ID. */
  sentBy: string;
}

export interface ViewMcMessageView {
  viewModel: ViewMcMessageVm;
}

const loadScreenView = messageEndpoint<ViewMcMessageVm>('/v3/views/mobile/network/viewmessagehistory');

export const viewMcMessage = defineSlice('screens.network.viewMcMessage', emptySlice<ViewMcMessageVm>(), {
  loadScreenView: query(loadScreenView, { done: (state, { data }) => ({ ...state, viewModel: data.viewModel }) }),
});

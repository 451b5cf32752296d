import { defineSlice, emptySlice, query } from '@/core/store/slice';
import { messageAt } from '../messageAt';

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

const loadScreenView = messageAt<ViewMcMessageVm>('/v3/views/mobile/network/viewmessagehistory');

export const viewMcMessage = defineSlice('screens.network.viewMcMessage', emptySlice<ViewMcMessageVm>(), {
  loadScreenView: query(loadScreenView, { done: (state, { data }) => ({ ...state, viewModel: data.viewModel }) }),
});

import { defineSlice, emptySlice, query, type SliceState } from '@/core/store/slice';
import { viewEndpoint } from '@/core/viewEndpoint';

/** A payment. The server sends all fields as texts to show. */
export interface PaymentHistoryItem {
  targetName: string | null;
  status: string | null;
  amount: string | null;
  type: string | null;
  purpose: string | null;
  receiptNo: string | null;
  date: string | null;
  time: string | null;
}

export interface MyPaymentsVm {
  memberPaymentHistoryList?: PaymentHistoryItem[] | null;
}

const loadPayments = viewEndpoint<MyPaymentsVm>('/v3/views/mobile/me/getmypayments');

const load = () =>
  query(loadPayments, {
    done: (state: SliceState<MyPaymentsVm>, { data }) => ({ ...state, viewModel: data }),
  });

export const myPayments = defineSlice('screens.me.myPayments', emptySlice<MyPaymentsVm>(), {
  loadScreenView: load(),
  refreshScreen: load(),
});

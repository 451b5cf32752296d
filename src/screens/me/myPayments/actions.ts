import { defineSlice, emptySlice, loading, type SliceState } from '@/core/store/slice';
import { viewAt } from '@/core/viewAt';

/** A payment, worded by the server. */
export interface PaymentHistoryItem {
  targetName: string;
  status: string;
  amount: string;
  type: string;
  purpose: string;
  receiptNo: string;
  date: string;
  time: string;
}

export interface MyPaymentsVm {
  memberPaymentHistoryList?: PaymentHistoryItem[] | null;
}

const loadPayments = viewAt<MyPaymentsVm>('/v3/views/mobile/me/getmypayments');

const load = () =>
  loading(loadPayments, {
    done: (state: SliceState<MyPaymentsVm>, { data }) => ({ ...state, viewModel: data }),
  });

export const myPayments = defineSlice('screens.me.myPayments', emptySlice<MyPaymentsVm>(), {
  loadScreenView: load(),
  refreshScreen: load(),
});

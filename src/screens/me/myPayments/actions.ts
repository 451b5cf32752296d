import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading, type SliceState } from '@/core/store/slice';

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
  memberPaymentHistoryList?: PaymentHistoryItem[];
  /** The school sells packages: the page that lists them lies below this one. */
  enablePayPackage?: boolean;
}

const loadPayments = (entityId: string, entityType: string, onSuccess: OnSuccess<MyPaymentsVm>, onFailure: OnFailure) =>
  ApiService.post('/v3/views/mobile/me/getmypayments', { entityId, entityType }, onSuccess, onFailure);

const load = () =>
  loading(loadPayments, {
    args: (entityId, entityType) => ({ entityId, entityType }),
    done: (state: SliceState<MyPaymentsVm>, { data }) => ({ ...state, viewModel: data }),
  });

export const myPayments = defineSlice('screens.me.myPayments', emptySlice<MyPaymentsVm>(), {
  loadScreenView: load(),
  refreshScreen: load(),
});

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, query } from '@/core/store/slice';

export interface MakePaymentVm {
  /** The payment runs in the device's browser, not on the page itself. */
  enableUseInternalBrowserToPay: boolean;
}

export interface MakePaymentView {
  makePaymentVm?: MakePaymentVm;
}

const loadScreenView = (
  entityId: string,
  entityType: string,
  networkId: string | undefined,
  onSuccess: OnSuccess<MakePaymentView>,
  onFailure: OnFailure,
) => ApiService.post('/v3/views/mobile/me/makepayment', { entityId, entityType, networkId }, onSuccess, onFailure);

export const makePayment = defineSlice('screens.me.makePayment', emptySlice<MakePaymentVm>(), {
  loadScreenView: query(loadScreenView, {
    done: (state, { data }) => ({
      ...state,
      viewModel: data.makePaymentVm ?? { enableUseInternalBrowserToPay: false },
    }),
  }),
});

import { endpoint, post } from '@/core/api/endpoint';
import { defineSlice, emptySlice, query } from '@/core/store/slice';

export interface MakePaymentVm {
  /** The member pays in the device's browser, not inside the page. */
  enableUseInternalBrowserToPay: boolean;
}

export interface MakePaymentView {
  makePaymentVm?: MakePaymentVm;
}

const loadScreenView = endpoint((entityId: string, entityType: string, networkId: string | undefined) =>
  post<MakePaymentView>('/v3/views/mobile/me/makepayment', { entityId, entityType, networkId }),
);

export const makePayment = defineSlice('screens.me.makePayment', emptySlice<MakePaymentVm>(), {
  loadScreenView: query(loadScreenView, {
    done: (state, { data }) => ({
      ...state,
      viewModel: data.makePaymentVm ?? { enableUseInternalBrowserToPay: false },
    }),
  }),
});

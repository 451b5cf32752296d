import { commonView } from '@/core/commonView';
import { Routes } from '@/core/navigation/Routes';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import { RegisterService, type RegisterVm } from '../register/service';
import { NO_PREMIUM_APP, NO_SCHOOL, SWITCH_NETWORK_ITEM, schoolHandlerFor } from '../schools';

const INITIAL_STATE = {
  ...emptySlice<RegisterVm>(),
  selectNetworkItem: NO_SCHOOL,
  premiumAppInfo: NO_PREMIUM_APP,
};

export const registerDetail = defineSlice(
  'registerDetail',
  INITIAL_STATE,
  {
    loadScreenView: commonView(),
    getVM: query(RegisterService.getRegisterVM, { skipsAccountCheck: true, args: networkId => ({ networkId }) }),
    /** The request contains a password, so the action stores only the school's ID. */
    createAccount: operation(RegisterService.createAccount, { args: ({ networkId }) => ({ networkId }) }),
    resendActivateEmail: operation(RegisterService.resendActivateEmail),
  },
  { [SWITCH_NETWORK_ITEM]: schoolHandlerFor(Routes.app.registerDetail) },
  { prefix: 'screens.registerDetail' },
);

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { activation } from '../../shared/schoolForm/activation';
import type { SchoolFormVm } from '../../shared/schoolForm/records';
import type { NetworkItem } from '../schools';

/** What a school asks of new members. */
export interface RegisterVm extends SchoolFormVm {
  removeNonBinaryOption?: boolean;
  /** The whole date of birth is asked; otherwise the year. */
  showMonthday?: boolean;
}

export const RegisterService = {
  getRegisterVM(network: string, onSuccess: OnSuccess<RegisterVm>, onFailure: OnFailure) {
    ApiService.get('/v3/members/views/register', { network }, onSuccess, onFailure);
  },
  getMatchedSchool(email: string, onSuccess: OnSuccess<{ matchedNetworkList?: NetworkItem[] }>, onFailure: OnFailure) {
    ApiService.get('/v4/views/mobile/network/getemailmatchednetworks', { email }, onSuccess, onFailure);
  },
  createAccount(account: Record<string, unknown>, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v2/members/create', { ...account, ...activation() }, onSuccess, onFailure);
  },
  resendActivateEmail(email: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v2/members/registration/resend', { email, ...activation() }, onSuccess, onFailure);
  },
};

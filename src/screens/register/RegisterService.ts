import { AppConfig } from '@/core/AppConfig';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { SchoolFormVm } from '../schoolForm/records';
import type { NetworkItem } from '../signedOut/schools';

/** What a school asks of new members. */
export interface RegisterVm extends SchoolFormVm {
  removeNonBinaryOption?: boolean;
  /** The whole date of birth is asked; otherwise the year. */
  showMonthday?: boolean;
}

/** Where the activation mail's link leads, and which mail it is. */
const activation = () => ({ activateUrl: `${AppConfig.SITE_BASE}/VoruDeVuz.aspx`, emailType: 4 });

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

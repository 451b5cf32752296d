import { isRefusal } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type Call, endpoint, get, post } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { passwordDigest } from '@/core/passwordDigest';
import { activation } from '../../shared/schoolForm/activation';
import type { SchoolFormVm } from '../../shared/schoolForm/records';
import { type LoginReply, LoginReplyType } from '../login/actions';
import type { NetworkItem } from '../schools';

/** What a school asks of new members. */
export interface RegisterVm extends SchoolFormVm {
  removeNonBinaryOption?: boolean;
  /** The whole date of birth is asked; otherwise the year. */
  showMonthday?: boolean;
}

/** The schools that know an e-mail address. */
export interface MatchedSchools {
  matchedNetworkList?: NetworkItem[] | null;
}

export const RegisterService = {
  getRegisterVM: endpoint((network: string) => get<RegisterVm>('/v3/members/views/register', { network })),
  getMatchedSchool: endpoint((email: string) =>
    get<MatchedSchools>('/v4/views/mobile/network/getemailmatchednetworks', { email }),
  ),
  createAccount(account: Record<string, unknown>, onSuccess: OnSuccess, onFailure: OnFailure) {
    const send = post('/v2/members/create', { ...account, ...activation() });
    /** An account that has arrived waits for its activation. */
    const find: Call<unknown> = (onFound, onFailed) => {
      const login = { email: account.email, password: passwordDigest(String(account.password)), schoolId: '' };
      ApiService.post(
        '/v3/members/login',
        login,
        ({ type }: LoginReply) => onFound(type === LoginReplyType.INACTIVE),
        error => (isRefusal(error) ? onFound(false) : onFailed(error)),
      );
    };
    sendOnce('createAccount', JSON.stringify(account), send, find, onSuccess, onFailure);
  },
  resendActivateEmail: endpoint((email: string) => post('/v2/members/registration/resend', { email, ...activation() })),
};

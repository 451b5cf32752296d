import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { passwordDigest } from '@/core/passwordDigest';

export const MeService = {
  /** The old password travels as the digest that the sign-in sends too. */
  changeMemberPassword(
    oldPassword: string,
    newPassword: string,
    confirmPassword: string,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    const request = { oldPassword: passwordDigest(oldPassword), newPassword, confirmPassword };
    ApiService.post('/v3/me/changepassword', request, onSuccess, onFailure);
  },
};

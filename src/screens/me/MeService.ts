import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { passwordDigest } from '@/core/passwordDigest';
import type { MemberStanding } from '../member/records';

/** The signed-in member's own record. */
export interface MemberBasicInfoReply {
  memberBasicInfo: { memberId: string; userName: string; photo?: string };
  memberStanding: MemberStanding;
  unreadAppPushMessageCount?: number;
  /** The member administers at least one school. */
  isAnyAdmin?: boolean;
  enableOnlineChat?: boolean;
}

export const MeService = {
  getMemberBasicInfo(onSuccess: OnSuccess<MemberBasicInfoReply>, onFailure: OnFailure) {
    ApiService.get('/v3/me/getbasicinfo', {}, onSuccess, onFailure);
  },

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

import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { SignInReply } from '@/core/session/session';
import { viewEndpoint } from '@/core/viewEndpoint';

export interface SiteManagerMemberItem {
  memberId: string;
  name: string;
  email: string;
}

export interface SiteManagerMemberInfo {
  userName?: string;
  email?: string;
  gender?: string;
  cellPhone?: string;
  homePhone?: string;
}

export interface RegisterSchoolRequest {
  schoolId: string;
  schoolName: string;
  schoolType: string;
  createDate: string;
  telephone: string | null;
  adminEmail: string;
  messageText: string | null;
}

export interface RegisterSchoolRequestsView {
  registerSchoolRequestsVm?: { newRegisterSchoolList?: RegisterSchoolRequest[] | null };
}

const ofSchool = (operation: string, schoolId: string) =>
  `/v3/admin/${operation}?schoolId=${encodeURIComponent(schoolId)}`;

/** What only the platform's administrators may ask of the server. */
export const AdminService = {
  getMembers(text: string, onSuccess: OnSuccess<SiteManagerMemberItem[] | null>, onFailure: OnFailure) {
    ApiService.get('/v3/admin/getMembers', { text }, onSuccess, onFailure);
  },
  getMemberInfo(memberId: string, onSuccess: OnSuccess<SiteManagerMemberInfo | null>, onFailure: OnFailure) {
    ApiService.get('/v3/admin/getMemberInfo', { memberId }, onSuccess, onFailure);
  },
  /** Replies as the member's own sign-in would. */
  loginUser(memberId: string, onSuccess: OnSuccess<SignInReply>, onFailure: OnFailure) {
    ApiService.get('/v3/admin/loginUser', { memberId }, onSuccess, onFailure);
  },

  getNetworkRequests: viewEndpoint<RegisterSchoolRequestsView>('/v3/views/mobile/admin/getnetworkrequests'),
  approveNetworkRequests(schoolId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(ofSchool('approveNetworkRequests', schoolId), {}, onSuccess, onFailure);
  },
  deleteNetworkRequests(schoolId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post(ofSchool('deleteNetworkRequests', schoolId), {}, onSuccess, onFailure);
  },
};

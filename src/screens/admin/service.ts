import { endpoint, get, post } from '@/core/api/endpoint';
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

const schoolRequestPath = (operation: string, schoolId: string) =>
  `/v3/admin/${operation}?schoolId=${encodeURIComponent(schoolId)}`;

/** The requests that only the platform's administrators may send. */
export const AdminService = {
  getMembers: endpoint((text: string) => get<SiteManagerMemberItem[] | null>('/v3/admin/getMembers', { text })),
  getMemberInfo: endpoint((memberId: string) =>
    get<SiteManagerMemberInfo | null>('/v3/admin/getMemberInfo', { memberId }),
  ),
  /** The reply is the same as if the member had signed in. */
  loginUser: endpoint((memberId: string) => get<SignInReply>('/v3/admin/loginUser', { memberId })),

  getNetworkRequests: viewEndpoint<RegisterSchoolRequestsView>('/v3/views/mobile/admin/getnetworkrequests'),
  approveNetworkRequests: endpoint((schoolId: string) =>
    post(schoolRequestPath('approveNetworkRequests', schoolId), {}),
  ),
  deleteNetworkRequests: endpoint((schoolId: string) => post(schoolRequestPath('deleteNetworkRequests', schoolId), {})),
};

import type { OfflineProblemReport } from '../../src/screens/admin/offlineProblemReport';
import type {
  RegisterSchoolRequest,
  RegisterSchoolRequestsView,
  SiteManagerMemberInfo,
  SiteManagerMemberItem,
} from '../../src/screens/admin/service';
import { memberSession } from '../memberSession';
import { get, post } from '../router';
import { asDateTime, nameOf, school } from '../school';
import { screenView } from '../screenView';

const textOf = (input: unknown) =>
  String(input ?? '')
    .trim()
    .toLowerCase();

/** What the platform's administrators do. */
export const admin = [
  get('/v3/admin/getMembers', context => {
    context.requireSuperAdmin();
    const text = textOf(context.input.text);
    return school.members
      .where(member => `${nameOf(member)} ${member.email}`.toLowerCase().includes(text))
      .map((member): SiteManagerMemberItem => ({ memberId: member.id, name: nameOf(member), email: member.email }));
  }),
  get('/v3/admin/getMemberInfo', (context): SiteManagerMemberInfo & { activeStatus: boolean } => {
    context.requireSuperAdmin();
    const member = school.members.get(context.input.memberId);
    const { email, gender, cellPhone } = member;
    return { userName: nameOf(member), email, gender, cellPhone, homePhone: '', activeStatus: member.isActivated };
  }),
  get('/v3/admin/loginUser', context => {
    context.requireSuperAdmin();
    return memberSession(school.members.get(context.input.memberId));
  }),

  get('/v3/admin/offlinereport/search', context => {
    context.requireSuperAdmin();
    const text = textOf(context.input.email);
    return school.problemReports.all
      .map(
        (report): OfflineProblemReport => ({
          id: report.id,
          memberId: report.memberId,
          memberEmail: school.members.get(report.memberId).email,
          reportDate: asDateTime(report.reportedOn),
          entityId: String(report.gameId),
          entityType: report.gameType,
          pendingTaskJson: report.pendingTaskData,
        }),
      )
      .filter(({ memberEmail }) => memberEmail.toLowerCase().includes(text))
      .reverse();
  }),
  post('/v3/admin/offlinereport/delete', context => {
    context.requireSuperAdmin();
    school.problemReports.remove(school.problemReports.get(context.input.id).id);
  }),

  post('/v3/views/mobile/admin/getnetworkrequests', context => {
    context.requireSuperAdmin();
    const newRegisterSchoolList = school.schoolRequests.all.map(
      ({ id, createDate, ...request }): RegisterSchoolRequest => ({
        schoolId: id,
        createDate: asDateTime(createDate),
        ...request,
      }),
    );
    return screenView<RegisterSchoolRequestsView>(context, { registerSchoolRequestsVm: { newRegisterSchoolList } });
  }),
  post('/v3/admin/approveNetworkRequests', context => {
    context.requireSuperAdmin();
    const { id, schoolName } = school.schoolRequests.get(context.input.schoolId);
    school.networks.add({ ...school.networks.all[5]!, id, name: schoolName, domains: [] });
    school.schoolRequests.remove(id);
  }),
  post('/v3/admin/deleteNetworkRequests', context => {
    context.requireSuperAdmin();
    school.schoolRequests.remove(school.schoolRequests.get(context.input.schoolId).id);
  }),
];

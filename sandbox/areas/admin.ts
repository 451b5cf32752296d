import type { OfflineProblemReport } from '../../src/screens/admin/offlineProblemReport';
import type {
  RegisterSchoolRequest,
  RegisterSchoolRequestsView,
  SiteManagerMemberInfo,
  SiteManagerMemberItem,
} from '../../src/screens/admin/service';
import { asDateTime, db, nameOf } from '../db';
import { get, post } from '../router';
import { screenView } from '../screenView';
import { signInReply } from '../signInReply';

const textOf = (input: unknown) =>
  String(input ?? '')
    .trim()
    .toLowerCase();

/** For the platform's administrators. */
export const admin = [
  get('/v3/admin/getMembers', context => {
    context.requireSuperAdmin();
    const text = textOf(context.input.text);
    return db.members
      .where(member => `${nameOf(member)} ${member.email}`.toLowerCase().includes(text))
      .map((member): SiteManagerMemberItem => ({ memberId: member.id, name: nameOf(member), email: member.email }));
  }),
  get('/v3/admin/getMemberInfo', (context): SiteManagerMemberInfo & { activeStatus: boolean } => {
    context.requireSuperAdmin();
    const member = db.members.get(context.input.memberId);
    const { email, gender, cellPhone } = member;
    return { userName: nameOf(member), email, gender, cellPhone, homePhone: '', activeStatus: member.isActivated };
  }),
  get('/v3/admin/loginUser', context => {
    context.requireSuperAdmin();
    return signInReply(db.members.get(context.input.memberId));
  }),

  get('/v3/admin/offlinereport/search', context => {
    context.requireSuperAdmin();
    const text = textOf(context.input.email);
    return db.problemReports.all
      .map(
        (report): OfflineProblemReport => ({
          id: report.id,
          memberId: report.memberId,
          memberEmail: db.members.get(report.memberId).email,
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
    db.problemReports.remove(db.problemReports.get(context.input.id).id);
  }),

  post('/v3/views/mobile/admin/getnetworkrequests', context => {
    context.requireSuperAdmin();
    const newRegisterSchoolList = db.schoolRequests.all.map(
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
    const { id, schoolName } = db.schoolRequests.get(context.input.schoolId);
    db.networks.add({ ...db.networks.all[5]!, id, name: schoolName, domains: [] });
    db.schoolRequests.remove(id);
  }),
  post('/v3/admin/deleteNetworkRequests', context => {
    context.requireSuperAdmin();
    db.schoolRequests.remove(db.schoolRequests.get(context.input.schoolId).id);
  }),
];

import { CODES } from '../../src/core/AppConstants';
import { ApiProblem, post } from '../router';
import { school } from '../school';
import type { Member } from '../school/records';

/** An empty ID is nobody's, though many members have none. */
export const belongsTo = (member: Member, networkId: string, studentId: unknown): boolean =>
  !!studentId && member.memberships.some(one => one.networkId === networkId && one.studentId === String(studentId));

/** Only the student ID on file is accepted; another one takes a request, which the school's staff look into. */
export function checkStudentId(member: Member, networkId: string, studentId: string): void {
  if (belongsTo(member, networkId, studentId)) return;
  if (school.studentIdRequests.find(`${networkId}-${member.id}`)) {
    throw new ApiProblem(CODES.SID_PENDING_REQUEST, 'Your request to change the student ID waits for an answer.');
  }
  if (school.members.all.some(one => belongsTo(one, networkId, studentId))) {
    throw new ApiProblem(CODES.SID_IN_USE, 'This student ID belongs to somebody else.');
  }
  throw new ApiProblem(CODES.SID_VERIFY_FAILED, '');
}

export const studentIds = [
  post('/me/sidrequests/send', ({ input, requireMember }) => {
    const id = `${school.networks.get(input.networkId).id}-${requireMember().id}`;
    if (!input.value) throw new ApiProblem(1, 'A student ID is needed.');
    school.studentIdRequests.add({ id, studentId: String(input.value) });
  }),
];

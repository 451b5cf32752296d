import { CODES } from '../../src/core/AppConstants';
import { db } from '../db';
import type { Member } from '../db/records';
import { ApiError, post } from '../router';

/** An empty ID matches nobody, not even a member without a student ID. */
export const hasStudentId = (member: Member, networkId: string, studentId: unknown): boolean =>
  !!studentId && member.memberships.some(one => one.networkId === networkId && one.studentId === String(studentId));

/** Throws unless this is the member's stored student ID. To change it, members send a request to the staff. */
export function checkStudentId(member: Member, networkId: string, studentId: string): void {
  if (hasStudentId(member, networkId, studentId)) return;
  if (db.studentIdRequests.find(`${networkId}-${member.id}`)) {
    throw new ApiError(CODES.SID_PENDING_REQUEST, 'Your request to change the student ID waits for an answer.');
  }
  if (db.members.all.some(one => hasStudentId(one, networkId, studentId))) {
    throw new ApiError(CODES.SID_IN_USE, 'This student ID belongs to somebody else.');
  }
  throw new ApiError(CODES.SID_VERIFY_FAILED, '');
}

export const studentIds = [
  post('/me/sidrequests/send', ({ input, requireMember }) => {
    const id = `${db.networks.get(input.networkId).id}-${requireMember().id}`;
    if (!input.value) throw new ApiError(1, 'A student ID is needed.');
    db.studentIdRequests.add({ id, studentId: String(input.value) });
  }),
];

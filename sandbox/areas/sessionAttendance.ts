import type { AttendanceMember, AttendanceView } from '../../src/screens/sessions/attendance/actions';
import { db } from '../db';
import type { FitnessClass } from '../db/records';
import { type Context, post } from '../router';
import { screenView } from '../screenView';
import { classOf, participant, requireSession, sessionInfo } from './sessions';

/** The attendance of a session. Only the staff can see and change it. */
const routesOf = (kind: FitnessClass['kind']) => [
  post(`/v3/views/mobile/${kind}/editattendance`, context => {
    const session = db.sessions.get(context.input.entityId);
    const { networkId, logo } = classOf(session);
    context.requireStaff(networkId);
    const participants = session.memberIds.map(
      (id): AttendanceMember => ({
        ...participant(session, id),
        isAttended: session.checkedInIds.includes(id),
      }),
    );
    return screenView<AttendanceView & { editAttendanceVm: { isAllAttended: boolean } }>(context, {
      editAttendanceVm: {
        sessionInfo: { ...sessionInfo(context, session), classLogo: logo },
        participants,
        isAllAttended: participants.every(({ isAttended }) => isAttended),
      },
    });
  }),
  post(`/v3/${kind}/:schoolId/session/saveattendance`, (context: Context) => {
    context.requireStaff(context.params.schoolId!);
    const session = requireSession(context, kind, context.input.eventId);
    const attended = new Set(session.checkedInIds);
    for (const { memberId, isAttended } of context.input.membersAttendance) {
      if (isAttended && session.memberIds.includes(memberId)) attended.add(memberId);
      else attended.delete(memberId);
    }
    session.checkedInIds = [...attended];
  }),
];

export const sessionAttendance = [...routesOf('fitness'), ...routesOf('reservation')];

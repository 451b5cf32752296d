import dayjs from 'dayjs';
import { CODES } from '../../src/core/AppConstants';
import { ApiProblem, type Context, get, post } from '../router';
import {
  asDate,
  asDateTime,
  asLongDate,
  asTime,
  initialsPicture,
  isFull,
  nameOf,
  networkHeader,
  paymentsOf,
  school,
  surfaceNames,
  today,
} from '../school';
import type { ClassSession, FitnessClass, Member, Network } from '../school/records';
import { homeView } from './intramural';
import { order } from './payments';

/** A school's classes and their sessions. */

const KIND = 'fitness';
const PAGE = 10;
/** How long before its start a session can be joined. */
const OPENS_DAYS_BEFORE = 10;

const classOf = (session: ClassSession) => school.classes.get(session.classId);
const placeOf = ({ surfaceId }: FitnessClass) => Object.values(surfaceNames(surfaceId)).reverse().join(', ');
const feeOf = ({ fee }: FitnessClass) => (fee ? `$${fee.toFixed(2)}` : '');

const classesOf = (networkId: string) => school.classes.where(one => one.networkId === networkId && one.kind === KIND);

function viewedSchool(context: Context, id: string): Network {
  const network = context.requireViewer(id, 1);
  if (!network.fitnessEnabled) throw new ApiProblem(CODES.FITNESS_DISABLED, 'This school has no fitness classes.');
  return network;
}

/** The school's sessions between two days, both included, by their start. */
function sessionsBetween(networkId: string, start: unknown, end: unknown, classId?: unknown): ClassSession[] {
  const [first, last] = [dayjs(String(start)), dayjs(String(end)).endOf('day')];
  if (!first.isValid() || !last.isValid()) throw new ApiProblem(1, 'This is not a date.');
  const classIds = classesOf(networkId).map(({ id }) => id);
  return school.sessions
    .where(
      session =>
        classIds.includes(session.classId) &&
        (!classId || session.classId === Number(classId)) &&
        !first.isAfter(session.start) &&
        !last.isBefore(session.start),
    )
    .sort((one, other) => one.start.getTime() - other.start.getTime());
}

const opensOn = ({ start }: ClassSession) => dayjs(start).subtract(OPENS_DAYS_BEFORE, 'day').startOf('day');

/** 0 upcoming, 1 open, 2 waitlist, 4 closed. */
function statusOf(session: ClassSession): number {
  if (session.start < new Date()) return 4;
  if (opensOn(session).isAfter(dayjs())) return 0;
  return isFull(session) ? 2 : 1;
}

function sessionRow(session: ClassSession) {
  const fitnessClass = classOf(session);
  const [startTime, startTimeAbbr] = asTime(session.start).split(' ');
  return {
    id: session.id,
    networkId: fitnessClass.networkId,
    sessionName: fitnessClass.name,
    where: placeOf(fitnessClass),
    startTime,
    startTimeAbbr,
    statusCode: statusOf(session),
    startDateStr: asLongDate(session.start),
    start: asDateTime(session.start),
  };
}

const unique = (texts: string[]) => [...new Set(texts)];
const daysOf = (sessions: ClassSession[]) => unique(sessions.map(session => asDate(session.start)));

const byDay = (sessions: ClassSession[]) =>
  daysOf(sessions).map(startDate => ({
    startDate,
    sessionsList: sessions.filter(session => asDate(session.start) === startDate).map(sessionRow),
  }));

const monthOf = (day: unknown) => [dayjs(String(day)).startOf('month'), dayjs(String(day)).endOf('month')] as const;

const classRow = (fitnessClass: FitnessClass) => ({
  id: fitnessClass.id,
  networkId: fitnessClass.networkId,
  className: fitnessClass.name,
  classFee: feeOf(fitnessClass),
  where: placeOf(fitnessClass),
  ...classLook(fitnessClass),
  logo: fitnessClass.logo,
});

const classLook = ({ color }: FitnessClass) => {
  const banner = `/Images/Banner/${color.slice(1)}.png`;
  return { classRbgMainColor: color, classRbgMaskColor: color, backgroundImg: banner, backgroundBanner: banner };
};

const classPage = (networkId: string, pageIndex: unknown) => {
  const classes = classesOf(networkId);
  const first = (Number(pageIndex) - 1) * PAGE;
  return { classes: classes.slice(first, first + PAGE).map(classRow), totalCount: classes.length };
};

function scheduleView({ id }: Network) {
  const marks = daysOf(sessionsBetween(id, ...monthOf(today)));
  return {
    scheduledSessionsList: byDay(sessionsBetween(id, today, today.add(1, 'week'))),
    fitnessClassList: classesOf(id).map(one => ({ id: one.id, name: one.name })),
    startCalendarIndicators: marks,
    endCalendarIndicators: marks,
  };
}

function indicators(context: Context, unit: 'week' | 'month') {
  const { id } = viewedSchool(context, context.params.schoolId!);
  const { date, classIDs } = context.input;
  const [first, last] = unit === 'month' ? monthOf(date) : [dayjs(date), dayjs(date).add(6, 'day')];
  return daysOf(sessionsBetween(id, first, last, classIDs));
}

/** A session of the school that the path names. */
function shownSession(context: Context, id: unknown) {
  const network = viewedSchool(context, context.params.schoolId!);
  const session = school.sessions.get(String(id));
  if (classOf(session).networkId !== network.id) throw new ApiProblem(1, 'This session is not of this school.');
  return session;
}

/** Free classes are series: their sessions of a week belong together. */
const connectedTo = (session: ClassSession) =>
  classOf(session).fee
    ? []
    : school.sessions.where(
        other =>
          other.id !== session.id &&
          other.classId === session.classId &&
          Math.abs(dayjs(other.start).diff(session.start, 'day')) <= 7,
      );

const paidItem = (session: ClassSession) => `session-${session.id}`;

function mayJoin(session: ClassSession, member: Member | null) {
  if (!member) return { returnValue: false, message: '<p>Please sign in first.</p>' };
  const status = statusOf(session);
  if (status === 4) return { returnValue: false, message: '<p>This session has <b>already begun</b>.</p>' };
  if (status === 0) {
    return { returnValue: false, message: `<p>You can join from <b>${asDate(opensOn(session).toDate())}</b> on.</p>` };
  }
  return { returnValue: true, message: '' };
}

const has = (ids: string[], member: Member | null) => !!member && ids.includes(member.id);

function sessionInfo(context: Context, session: ClassSession) {
  const fitnessClass = classOf(session);
  const { member } = context;
  const isStaff = context.isStaff(fitnessClass.networkId);
  const isInWaitlist = has(session.waitlistIds, member);
  const owes = fitnessClass.fee && member && !paymentsOf(member.id).some(({ item }) => item === paidItem(session));
  const { classRbgMainColor, backgroundImg, backgroundBanner } = classLook(fitnessClass);
  return {
    id: session.id,
    subject: fitnessClass.name,
    statusCode: statusOf(session),
    numOfParticipants: session.memberIds.length,
    maxParticipants: session.capacity,
    startDateDescription: asLongDate(session.start),
    startTimeDescription: `${asTime(session.start)} - ${asTime(session.end)}`,
    isSignUp: isInWaitlist || has(session.memberIds, member),
    isInWaitlist,
    paymentOptions: owes ? [{ id: 'session', name: `This session ${feeOf(fitnessClass)}` }] : [],
    paymentFee: feeOf(fitnessClass),
    canRegisterSessionOutVo: mayJoin(session, member),
    isSchoolAdmin: isStaff,
    canEditAttendance: isStaff,
    isConnected: connectedTo(session).length > 0,
    enableSwipeCard: true,
    classRbgMainColor,
    backgroundImg,
    backgroundBanner,
  };
}

function participant(session: ClassSession, memberId: string) {
  const member = school.members.get(memberId);
  return {
    id: `${session.id}-${memberId}`,
    memberId,
    photo: member.photo,
    avatarName: member.firstName[0]! + member.lastName[0]!,
    pureName: nameOf(member),
    nameSuffix: '',
    shouldCrossOutName: false,
    joinedDate: asDate(dayjs(session.start).subtract(3, 'day').toDate()),
  };
}

const instructorOf = ({ instructor }: FitnessClass) => {
  const member = school.members.where(one => nameOf(one) === instructor)[0] ?? school.members.get('m4');
  return { memberId: member.id, name: instructor, photo: initialsPicture(instructor) };
};

const SESSION_TABS: Record<string, (session: ClassSession, context: Context) => object> = {
  info: session => {
    const fitnessClass = classOf(session);
    return {
      registerStart: asDate(opensOn(session).toDate()),
      registerEnd: `${asDate(session.start)} ${asTime(session.start)}`,
      numOfParticipants: session.memberIds.length,
      maxParticipants: session.capacity,
      address: placeOf(fitnessClass),
      paymentInstruction: fitnessClass.fee ? 'Pay in the app or at the front desk.' : '',
      instructors: [instructorOf(fitnessClass)],
      description: fitnessClass.description,
      isConnected: connectedTo(session).length > 0,
      participantsVm: {
        participants: session.memberIds.map(id => participant(session, id)),
        waitlistMembers: session.waitlistIds.map(id => participant(session, id)),
        allowWaitlist: true,
        hideMemberName: false,
      },
    };
  },
  connected: session => connectedTo(session).map(sessionRow),
  adminInstructor: (session, context) => ({ staffId: context.requireStaff(classOf(session).networkId).id }),
};

const without = (ids: string[], id: string) => ids.filter(other => other !== id);

/** Takes a member off both of a session's lists. */
function remove(session: ClassSession, memberId: string) {
  session.memberIds = without(session.memberIds, memberId);
  session.waitlistIds = without(session.waitlistIds, memberId);
}

/** Moves a member from one of a session's lists to the end of the other. */
function move(context: Context, target: 'memberIds' | 'waitlistIds') {
  context.requireStaff(context.params.schoolId!);
  const { eventId, memberId } = context.input;
  const session = shownSession(context, eventId);
  if (![...session.memberIds, ...session.waitlistIds].includes(memberId)) {
    throw new ApiProblem(1, 'This member is not in the session.');
  }
  remove(session, memberId);
  session[target] = [...session[target], memberId];
  return { movedParticipant: participant(session, memberId) };
}

/** The sessions of a class before or after now, a page of them after the one that the caller has last. */
function classSessions(context: Context, classId: unknown, isCompleted: boolean) {
  const network = viewedSchool(context, context.params.schoolId!);
  const now = new Date();
  const all = sessionsBetween(network.id, today.subtract(1, 'year'), today.add(1, 'year'), classId).filter(
    session => session.start < now === isCompleted,
  );
  if (isCompleted) all.reverse();
  const { lastStartDate, top } = context.input;
  const first = lastStartDate ? all.findIndex(session => asDateTime(session.start) === lastStartDate) + 1 : 0;
  return { sessionsList: all.slice(first, first + (Number(top) || PAGE)).map(sessionRow), totalCount: all.length };
}

const CLASS_TABS: Record<string, (fitnessClass: FitnessClass, context: Context) => object> = {
  info: fitnessClass => ({
    address: placeOf(fitnessClass),
    duration: '1 hour',
    classInstruction: '<p>Bring <b>water</b> and a towel. Doors close when the class begins.</p>',
    description: fitnessClass.description,
  }),
  'schedule@upcoming': ({ id }, context) => classSessions(context, id, false),
  'schedule@completed': ({ id }, context) => classSessions(context, id, true),
  instructor: fitnessClass => [
    {
      ...instructorOf(fitnessClass),
      avatarName: fitnessClass.instructor
        .split(' ')
        .map(word => word[0])
        .join(''),
      isPersonalTrainer: fitnessClass.id % 2 === 0,
      classNameStr: fitnessClass.name,
      personalTrainingClassNameStr: 'One to One',
    },
  ],
};

export const fitness = [
  get('/v5/views/mobile/fitness/default/:tab', context => {
    const network = viewedSchool(context, context.input.id);
    const tabs: Record<string, () => object> = {
      schedule: () => scheduleView(network),
      class: () => classPage(network.id, 1),
    };
    const view = context.params.tab!;
    if (!Object.hasOwn(tabs, view)) throw new ApiProblem(1, 'This tab does not exist.');
    return {
      ...homeView(context, network.id, view, tabs[view]!()),
      fitness: { ...networkHeader(network), networkName: network.name, customizedClassName: 'Classes' },
    };
  }),
  post('/v3/views/mobile/fitness/searchscheduledsessions', context => {
    const { schoolId, startDate, endDate, classId } = context.input;
    return byDay(sessionsBetween(viewedSchool(context, schoolId).id, startDate, endDate, classId));
  }),
  get('/v3/fitness/:schoolId/weekcalendarindicators', context => indicators(context, 'week')),
  get('/v3/fitness/:schoolId/monthcalendarindicators', context => indicators(context, 'month')),
  get('/v3/fitness/:schoolId/getmoreclass', context =>
    classPage(viewedSchool(context, context.params.schoolId!).id, context.input.pageIndex),
  ),
  get('/v3/views/mobile/fitness/:schoolId/searchfitnessevents', context => {
    const { start, end } = context.input;
    return sessionsBetween(viewedSchool(context, context.params.schoolId!).id, start, end).map(session => {
      const fitnessClass = classOf(session);
      return {
        id: session.id,
        classId: session.classId,
        title: fitnessClass.name,
        startDate: asDate(session.start),
        startTime: asTime(session.start),
        endTime: asTime(session.end),
        spots: `${session.capacity - session.memberIds.length} spots`,
        where: placeOf(fitnessClass),
        paymentAmount: feeOf(fitnessClass),
        color: fitnessClass.color,
      };
    });
  }),

  get('/v4/views/mobile/fitness/:schoolId/classes/:tab', context => {
    const network = viewedSchool(context, context.params.schoolId!);
    const fitnessClass = school.classes.get(context.input.id);
    if (fitnessClass.networkId !== network.id) throw new ApiProblem(1, 'This class is not of this school.');
    const view = context.params.tab!;
    if (!Object.hasOwn(CLASS_TABS, view)) throw new ApiProblem(1, 'This tab does not exist.');
    return {
      view,
      viewModel: CLASS_TABS[view]!(fitnessClass, context),
      classInfo: {
        className: fitnessClass.name,
        classFee: feeOf(fitnessClass),
        classLogo: fitnessClass.logo,
        ...classLook(fitnessClass),
      },
    };
  }),
  get('/v4/fitness/:schoolId/upcomingsessions', context => classSessions(context, context.input.classId, false)),
  get('/v4/fitness/:schoolId/completedsessions', context => classSessions(context, context.input.classId, true)),

  get('/v3/views/mobile/fitness/:schoolId/sessions/:tab', context => {
    const session = shownSession(context, context.input.id);
    const view = context.params.tab!;
    if (!Object.hasOwn(SESSION_TABS, view)) throw new ApiProblem(1, 'This tab does not exist.');
    return { view, viewModel: SESSION_TABS[view]!(session, context), sessionInfo: sessionInfo(context, session) };
  }),
  post('/v4/fitness/:schoolId/sessions/:id/unregister', context => {
    const session = shownSession(context, context.params.id);
    const member = context.requireMember();
    if (session.start < new Date()) throw new ApiProblem(1, 'This session has already begun.');
    remove(session, member.id);
    return mayJoin(session, member);
  }),
  get('/v3/views/mobile/fitness/:schoolId/sessions/:id/paymenturl', context => {
    const session = shownSession(context, context.params.id);
    const { name, fee } = classOf(session);
    return order(context, paidItem(session), name, fee);
  }),
  post('/v3/fitness/:schoolId/session/movewaitlistmember', context => move(context, 'memberIds')),
  post('/v3/fitness/:schoolId/session/movesessionmember', context => move(context, 'waitlistIds')),
  post('/v3/fitness/:schoolId/session/removeparticipant', context => {
    context.requireStaff(context.params.schoolId!);
    const { eventId, memberId, isUnregisterFromConnectedSessions } = context.input;
    const session = shownSession(context, eventId);
    remove(session, memberId);
    if (isUnregisterFromConnectedSessions) for (const other of connectedTo(session)) remove(other, memberId);
  }),
];

import dayjs from 'dayjs';
import { CODES } from '../../src/core/AppConstants';
import type { RuleView } from '../../src/screens/network/idRule/actions';
import type { CheckinEvent, DeskView, MemberCheckinEvents } from '../../src/screens/network/schoolDesk/operations';
import { ApiProblem, type Context, post } from '../router';
import {
  asTime,
  gamesWhere,
  hasPlayed,
  nameOf,
  networkOf,
  playerOf,
  rosterOf,
  school,
  sessionsOf,
  sportOf,
  surfaceNames,
} from '../school';
import type { Member, Network } from '../school/records';
import { screenView } from '../screenView';
import { searchMembers } from './memberSearch';
import { worksAt } from './schoolLinks';
import { greeting } from './sessionCheckIn';
import { classOf } from './sessions';
import { belongsTo } from './studentIds';

/** The school's desk: members are checked in to what they have today. */

interface Entry {
  id: number;
  /** As the app sends it back. */
  checkInTargetOption: 'game' | 'session' | 'event';
  subject: string;
  start: Date;
  surfaceId: number;
  checkIn: () => void;
}

const isToday = ({ start }: { start: Date }) => dayjs(start).isSame(dayjs(), 'day');

function gamesToday({ id }: Member, networkId: string): Entry[] {
  const games = gamesWhere(
    game =>
      isToday(game) &&
      game.status !== 3 &&
      networkOf(game) === networkId &&
      [game.team1Id, game.team2Id].some(teamId => playerOf(id, teamId)?.isConfirmed),
  );
  return games.map(game => {
    const teamIds = [game.team1Id, game.team2Id];
    return {
      ...game,
      checkInTargetOption: 'game',
      subject: teamIds.map(teamId => school.teams.find(teamId)?.name ?? 'To be decided').join(' vs '),
      checkIn: () => {
        const players = teamIds.flatMap(rosterOf).map(({ memberId }) => memberId);
        game.attendees = new Set([...players.filter(memberId => hasPlayed(game, memberId)), id]);
      },
    };
  });
}

const sessionsToday = ({ id }: Member, networkId: string): Entry[] =>
  sessionsOf(id)
    .filter(session => isToday(session) && classOf(session).networkId === networkId)
    .map(session => ({
      ...session,
      checkInTargetOption: 'session',
      subject: classOf(session).name,
      surfaceId: classOf(session).surfaceId,
      checkIn: () => {
        if (!session.checkedInIds.includes(id)) session.checkedInIds.push(id);
      },
    }));

const eventsToday = ({ id }: Member, networkId: string): Entry[] =>
  school.events
    .where(
      event =>
        isToday(event) &&
        sportOf(school.leagues.get(event.leagueId)).networkId === networkId &&
        event.teamIds.some(teamId => playerOf(id, teamId)?.isConfirmed),
    )
    .map(event => ({ ...event, checkInTargetOption: 'event', checkIn: () => void event.playedIds.add(id) }));

const entriesOf = (member: Member, networkId: string) =>
  [...gamesToday(member, networkId), ...sessionsToday(member, networkId), ...eventsToday(member, networkId)].sort(
    (one, other) => one.start.getTime() - other.start.getTime(),
  );

/** Games, sessions and events are numbered alike. */
const entryId = ({ checkInTargetOption, id }: Pick<Entry, 'checkInTargetOption' | 'id'>) =>
  `${checkInTargetOption}${id}`;

const eventsView = (member: Member, networkId: string): MemberCheckinEvents => ({
  id: member.id,
  name: nameOf(member),
  checkinEvents: entriesOf(member, networkId).map(
    (entry): CheckinEvent => ({
      id: entryId(entry),
      subject: entry.subject,
      startDate: asTime(entry.start),
      ...surfaceNames(entry.surfaceId),
      checkInTargetOption: entry.checkInTargetOption,
    }),
  ),
});

/** A call of those who work at the school that it names. */
const workPost = (path: string, handler: (context: Context, network: Network) => unknown) =>
  post(path, context => {
    const network = school.networks.get(context.input.schoolId ?? context.input.entityId);
    if (!worksAt(context, network.id)) context.requireStaff(network.id);
    return handler(context, network);
  });

/** A member of the school; nobody else is served. */
function memberAt(networkId: string, isMeant: (member: Member) => boolean): Member {
  const member = school.members.all.find(
    one => isMeant(one) && one.memberships.some(membership => membership.networkId === networkId),
  );
  if (!member) throw new ApiProblem(CODES.SID_NOT_MATCH, 'Nobody has this ID.');
  return member;
}

export const checkInDesk = [
  workPost('/v4/views/mobile/network/loadcheckinscreen', (context, { name, enableSwipeCard, swipeCardRule }) =>
    screenView<DeskView>(context, { network: { name }, enableSwipeCard, swipeCardRule }),
  ),
  workPost('/v3/views/mobile/network/loadcheckinbymemberidscreen', (context, { name, scanCodeRule }) =>
    screenView<DeskView>(context, { network: { name }, scanCodeRule }),
  ),
  workPost('/v3/views/mobile/network/loadsearchcheckinscreen', (context, { name }) =>
    screenView<DeskView>(context, { network: { name }, sidAlias: 'Student ID' }),
  ),

  workPost('/v4/networks/loadcheckinevents', ({ input }, { id }) =>
    eventsView(
      memberAt(id, member => belongsTo(member, id, input.studentId)),
      id,
    ),
  ),
  workPost('/v3/networks/getcheckineventsbymemberid', ({ input }, { id }) =>
    eventsView(
      memberAt(id, member => member.id === input.memberId),
      id,
    ),
  ),
  workPost('/v3/networks/checkintoevents', ({ input }, { id }) => {
    const member = memberAt(id, one => one.id === input.memberId);
    const chosen = new Set((input.events as { id: string }[]).map(event => event.id));
    for (const entry of entriesOf(member, id)) if (chosen.has(entryId(entry))) entry.checkIn();
    return greeting(member);
  }),
  post('/v4/networks/:networkId/searchmembersforcheckin', context => {
    const { networkId } = context.params;
    context.requireStaff(networkId!);
    return searchMembers(context, networkId!, () => false);
  }),

  workPost('/v4/views/mobile/network/loadswipecardrulescreen', (context, { name, swipeCardRule }) =>
    screenView<RuleView>(context, { network: { name }, swipeCardRule }),
  ),
  workPost('/v4/networks/configswipecardrule', ({ input }, network) => {
    network.swipeCardRule = input.swipeCardRule;
  }),
  workPost('/v4/views/mobile/network/loadscancoderulescreen', (context, { name, scanCodeRule }) =>
    screenView<RuleView>(context, { network: { name }, scanCodeRule }),
  ),
  workPost('/v4/networks/configscancoderule', ({ input }, network) => {
    network.scanCodeRule = input.scanCodeRule;
  }),
];

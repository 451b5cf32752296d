import { ApiProblem, type Context, post } from '../router';
import { nameOf, placeOf, rosterOf, school } from '../school';
import type { Member, StaffMessage } from '../school/records';
import { screenView } from '../screenView';
import { type Filter, groupOf, membersOf, recipientOf, teamsOf } from './recipients';
import { forgetPicture } from './uploads';

/** Where a school's staff write to its members. */

interface Option {
  id: string | number;
  name: string;
  extraInfoDic?: Record<string, string>;
}

const ALL: Option = { id: 'all', name: 'All' };
const EITHER = [-1, 1, 0].map(id => ({ id, name: ['Not Set', 'No', 'Yes'][id + 1]! }));
const flag = (isOn: boolean) => (isOn ? '1' : '0');
const named = ({ id, name }: { id: string | number; name: string }): Option => ({ id, name });

const dropdown = (labelText: string, options: Option[], own: object = {}) => ({
  labelText,
  options,
  selectedIndex: 0,
  selectedValue: options[0]?.id,
  showMe: true,
  ...own,
});
const refine = (refineVal: number, labelText: string, options: Option[]) => dropdown(labelText, options, { refineVal });

const sportsOf = (networkId: string, category: unknown) =>
  school.sports
    .where(sport => sport.networkId === networkId)
    .filter(({ isClub }) => category === ALL.id || (category === 'club') === isClub)
    .map(sport => ({ ...named(sport), extraInfoDic: { enableClub: flag(sport.isClub) } }));

function seasonName(id: string): string {
  const { name, year } = school.seasons.get(id);
  return `${name} ${year}`;
}

/** What each level offers within the choices above it, by the number that the app asks with. */
const LEVELS: Record<number, (networkId: string, above: Filter) => Option[]> = {
  0: () => school.seasons.all.map(({ id }) => ({ id, name: seasonName(id) })),
  1: (networkId, { category }) => sportsOf(networkId, category),
  2: (_networkId, { sportId, yearSeason }) =>
    school.leagues
      .where(league => league.sportId === sportId && (yearSeason === ALL.id || league.seasonId === yearSeason))
      .map(league => ({
        id: league.id,
        // Every season has leagues of the same names.
        name: yearSeason === ALL.id ? `${league.name}, ${seasonName(league.seasonId)}` : league.name,
        extraInfoDic: {
          enableTeamPayment: flag(league.chargeTeam),
          enablePlayerPayment: flag(league.chargePlayer),
        },
      })),
  3: (_networkId, { leagueId }) => school.divisions.where(division => division.leagueId === leagueId).map(named),
  4: (_networkId, { facilityId }) =>
    school.surfaces.where(surface => String(surface.facilityId) === String(facilityId)).map(named),
  5: (_networkId, { fitnessClassId }) =>
    school.sessions
      .where(session => String(session.classId) === String(fitnessClassId))
      .map(({ id, start }) => ({
        id,
        name: start.toLocaleString('en-US', { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }),
      })),
};
const offer = (level: number, networkId: string, above: Filter = {}) => [ALL, ...LEVELS[level]!(networkId, above)];

const GENDERS = [ALL, { id: 'Male', name: 'Male' }, { id: 'Female', name: 'Female' }, { id: 'Other', name: 'Other' }];

function personRefines(members: Member[]) {
  const distinct = (values: (string | number | undefined)[]) =>
    [...new Set(values.filter(Boolean))].sort().map(id => ({ id: id!, name: String(id) }));
  return {
    userStatusDropdown: refine(0, 'User Status', [
      ALL,
      ...distinct(members.map(one => one.memberships[0]?.affiliation)),
    ]),
    genderDropdown: refine(1, 'Gender', GENDERS),
    classificationDropdown: refine(2, 'Classification', [ALL, ...distinct(members.map(one => one.gradYear))]),
  };
}

const structure = (networkId: string) => ({
  categoryDropdown: dropdown('Category', [ALL, { id: 'intramural', name: 'Intramural' }, { id: 'club', name: 'Club' }]),
  seasonDropdown: dropdown('Season', offer(0, networkId)),
  sportDropdown: dropdown('Sport', offer(1, networkId, { category: ALL.id })),
  leagueDropdown: dropdown('League', [ALL], { showMe: false }),
  divisionDropdown: dropdown('Division', [ALL], { showMe: false }),
});

const places = (networkId: string) => ({
  facilityDropdown: dropdown('Facility', [
    ALL,
    ...school.facilities.where(one => one.networkId === networkId).map(named),
  ]),
  surfaceDropdown: dropdown('Surface', [ALL]),
  gameDateLabelText: 'Game Date',
  gameDateLabelToText: 'to',
});

/** The refines that a tab offers: those with a dropdown, and the dates. */
function withRefineMap(tab: object, dates: number) {
  const dropdowns = Object.values(tab).filter(one => one?.refineVal !== undefined);
  const refineMap = dropdowns.map(({ refineVal, labelText }) => ({ id: refineVal, name: labelText }));
  return { ...tab, refineMap: [...refineMap, { id: dates, name: 'Game Date' }] };
}

function classTab(networkId: string, kind: 'fitness' | 'reservation', people: object) {
  const classes = school.classes.where(one => one.networkId === networkId && one.kind === kind);
  return {
    ...withRefineMap(people, 3),
    showMe: classes.length > 0,
    classDropdown: dropdown('Class', [ALL, ...classes.map(named)]),
    sessionDropdown: dropdown('Session', [ALL], { showMe: false }),
    waitListDropdown: dropdown('Waitlist', EITHER),
    gameDateLabelText: 'Session Date',
    gameDateLabelToText: 'to',
  };
}

function filterTabs(networkId: string) {
  const network = school.networks.get(networkId);
  const people = personRefines(school.members.where(one => one.memberships.some(at => at.networkId === networkId)));
  return {
    defaultTab: 0,
    allTab: {
      leftPartVo: structure(networkId),
      ...withRefineMap(
        {
          ...people,
          suspendedStatusDropdown: refine(3, 'Suspended', EITHER),
          teamApprovalDropdown: refine(4, 'Approved Teams', EITHER),
          teamPaymentDropdown: refine(5, 'Team Payment', EITHER),
          playerPaymentDropdown: refine(6, 'Player Payment', EITHER),
          teamPlayerReqDropwodn: refine(7, 'Teams Below Min. Players', EITHER),
          teamInPlayoffDropdown: refine(8, 'Teams in Playoffs', EITHER),
        },
        12,
      ),
      ...places(networkId),
    },
    teamTab: {
      leftPartVo: structure(networkId),
      ...withRefineMap(
        {
          teamApprovalDropdown: refine(0, 'Approved', EITHER),
          teamPaymentDropdown: refine(1, 'Team Payment', EITHER),
          teamPlayerReqDropwodn: refine(2, 'Below Min. Players', EITHER),
          teamInPlayoffDropdown: refine(3, 'In Playoffs', EITHER),
        },
        4,
      ),
      ...places(networkId),
    },
    fitnessTab: { ...classTab(networkId, 'fitness', people), fitnessName: network.fitnessName },
    reservationTab: { ...classTab(networkId, 'reservation', people), reservationName: network.reservationName },
    memberTabGenderDropdown: dropdown('Gender', GENDERS),
  };
}

/** In words what a filter has chosen. */
function describe(title: string, filter: Filter): string {
  const names = [
    school.seasons.find(filter.yearSeason as string)?.name,
    school.sports.find(filter.sportsId as string)?.name,
    school.leagues.find(filter.leagueId as string)?.name,
    school.divisions.find(filter.divisionId as string)?.name,
    school.classes.find(filter.classId as string)?.name,
    ...['userStatus', 'gender', 'classification'].map(name => filter[name]).filter(value => value !== ALL.id),
  ];
  return [title, ...names.filter(Boolean)].join(', ');
}

const teamItem = (team: ReturnType<typeof teamsOf>[number]) => {
  const { league, sport } = placeOf(team);
  const roster = rosterOf(team.id);
  const captain = roster.find(({ isCaptain }) => isCaptain);
  return {
    teamId: team.id,
    teamName: team.name,
    logo: team.logo,
    sportName: sport.name,
    leagueName: league.name,
    divisionName: team.divisionId ? school.divisions.get(team.divisionId).name : '',
    captainName: captain ? nameOf(school.members.get(captain.memberId)) : '',
    acceptPayment: league.chargeTeam,
    paid: !!captain?.hasPaid,
    memberCount: roster.length,
  };
};

const memberItem = (member: Member) => ({
  memberId: member.id,
  firstName: member.firstName,
  lastName: member.lastName,
  gender: member.gender,
  email: member.email,
  phone: member.cellPhone,
  photo: member.photo,
  isUseAvatar: false,
});

const PATH = '/v4/networks/messagecenter';
/** A call of the staff of the school that it names. The body's record, where there is one, names it too. */
const staff = (path: string, handler: (networkId: string, input: Record<string, any>, context: Context) => unknown) =>
  post(path, context => {
    const { input } = context;
    const record = input.searchAllFilterVo ?? input.searchTeamFilterVo ?? input.searchFitnessFilterVo;
    const body = {
      ...input,
      ...record,
      ...input.searchMemberFilterVo,
      ...input.addEmailToListVo,
      ...input.sendEventVo,
    };
    const networkId = String(body.networkId ?? body.schoolId);
    context.requireStaff(networkId);
    return handler(networkId, body, context);
  });

const idsOf = (text: unknown) =>
  String(text ?? '')
    .split(',')
    .filter(Boolean);
let lastId = 100;

function keep(networkId: string, body: Record<string, any>, sender: Member, own: Partial<StaffMessage>) {
  return school.staffMessages.add({
    id: String(body.messagehistoryId || `sm${++lastId}`),
    networkId,
    isDraft: false,
    subject: String(body.subject ?? ''),
    body: String(body.messageBody ?? ''),
    replyTo: String(body.replyTo ?? ''),
    senderId: sender.id,
    date: new Date(),
    recipients: body.recipientsList ?? [],
    excludedIds: idsOf(body.excludedMembers),
    filters: body.filters ?? {},
    isPushed: !!body.sendPushNotification,
    ...own,
  });
}

export const messageCenter = [
  post('/v6/views/mobile/network/messagecenter', context => {
    const { networkId, messageHistoryId } = context.input;
    const member = context.requireStaff(networkId);
    const draft = messageHistoryId ? school.staffMessages.get(messageHistoryId) : undefined;
    if (draft) context.requireStaff(draft.networkId);
    const lists = school.distributionLists.where(list => list.networkId === networkId).map(named);
    return screenView(context, {
      networkId,
      viewModel: {
        replyToList: [member.email, `recreation@${school.networks.get(networkId).domains[0]}`],
        isDraft: !!draft?.isDraft,
        subject: draft?.subject ?? '',
        body: draft?.body ?? '',
        recipientList: draft?.recipients ?? [],
        excludedMembers: draft?.excludedIds.join() ?? '',
        distributionLists: [{ id: '--', name: '--' }, ...lists],
        messageHistoryId: draft?.id ?? '',
        enableEmail: true,
        enableText: true,
        enableTwitter: false,
        enablePushNotification: true,
        ...filterTabs(networkId),
      },
    });
  }),

  staff(`${PATH}/getdropdown`, (networkId, input) => {
    if (!LEVELS[input.requestDropDownType]) throw new ApiProblem(1, 'There is no such filter.');
    return { options: offer(input.requestDropDownType, networkId, input), showMe: true };
  }),
  staff(`${PATH}/generatehistoryid`, () => `sm${++lastId}`),

  staff(`${PATH}/alltab/addtolist`, (networkId, filter) =>
    groupOf(networkId, 'all', filter, describe('Members', filter)),
  ),
  staff(`${PATH}/fitnesstab/addtolist`, (networkId, filter) =>
    groupOf(networkId, 'fitness', filter, describe('Fitness', filter)),
  ),
  staff(`${PATH}/reservationtab/addtolist`, (networkId, filter) =>
    groupOf(networkId, 'reservation', filter, describe('Reservation', filter)),
  ),
  staff(`${PATH}/teamtab/addtolist`, (networkId, filter) => teamsOf(networkId, filter).map(teamItem)),
  staff(`${PATH}/membertab/addtolist`, (networkId, { firstName = '', lastName = '', gender }) =>
    school.members
      .where(
        member =>
          member.memberships.some(at => at.networkId === networkId) &&
          member.firstName.toLowerCase().startsWith(String(firstName).trim().toLowerCase()) &&
          member.lastName.toLowerCase().startsWith(String(lastName).trim().toLowerCase()) &&
          (!gender || gender === ALL.id || member.gender === gender),
      )
      .slice(0, 50)
      .map(memberItem),
  ),
  /** Addresses that belong to an account become its member. */
  staff(`${PATH}/emailtab/addtolist`, (_networkId, { emails }) =>
    String(emails)
      .split(/[\s,;]+/)
      .filter(address => address.includes('@'))
      .map(address => {
        const member = school.members.where(({ email }) => email === address.toLowerCase())[0];
        if (member) return recipientOf(member);
        return { desc: address, type: 2, idOrSql: address, count: 1, email: address, cellPhone: '' };
      }),
  ),

  staff(`${PATH}/distributionlist/save`, (networkId, { distributionListVo }) => {
    const { name, distrList, excludedMembers } = distributionListVo;
    const own = { name: String(name), recipients: distrList, excludedIds: idsOf(excludedMembers) };
    return named(school.distributionLists.add({ id: `list${++lastId}`, networkId, ...own }));
  }),
  staff(`${PATH}/distributionlist/load`, (_networkId, { distrListId }) => {
    const { recipients, excludedIds } = school.distributionLists.get(distrListId);
    return { distrList: recipients, excludedMembers: excludedIds.join() };
  }),
  staff(`${PATH}/distributionlist/delete`, (_networkId, { distrListId }) =>
    school.distributionLists.remove(distrListId),
  ),

  staff(`${PATH}/recipientmember`, (networkId, input) => memberPage(membersOf(networkId, input as any), input)),
  staff(`${PATH}/deletefile`, (_networkId, { filePath }) => forgetPicture(filePath)),

  staff(`${PATH}/savedraft`, (networkId, body, { member }) => {
    keep(networkId, body, member!, { isDraft: true });
  }),
  staff(`${PATH}/send`, (networkId, body, { member }) => {
    if (!body.recipientsList?.length) throw new ApiProblem(1, 'Please add a recipient.');
    if (!String(body.subject ?? '').trim()) throw new ApiProblem(1, 'Please enter a subject.');
    if (!['sendEmail', 'sendText', 'sendTwitter', 'sendPushNotification'].some(channel => body[channel])) {
      throw new ApiProblem(1, 'Please choose how to send the message.');
    }
    const date = body.isScheduled ? new Date(`${body.scheduledDate}T${body.scheduledTime.slice(0, 8)}`) : new Date();
    if (body.isScheduled && date.getTime() < Date.now()) throw new ApiProblem(1, 'This time has passed.');
    keep(networkId, body, member!, { date });
  }),
];

const PAGE_SIZE = 20;

/** A page, counted from 1, of the members behind a group. */
export function memberPage(members: Member[], { pageIndex, firstName = '', lastName = '' }: Record<string, any>) {
  const found = members.filter(
    member =>
      member.firstName.toLowerCase().includes(firstName.toLowerCase()) &&
      member.lastName.toLowerCase().includes(lastName.toLowerCase()),
  );
  const start = (Math.max(Number(pageIndex) || 1, 1) - 1) * PAGE_SIZE;
  return {
    memberList: found.slice(start, start + PAGE_SIZE).map(one => ({
      id: one.id,
      firstName: one.firstName,
      lastName: one.lastName,
      email: one.email,
    })),
    pageIndex: start / PAGE_SIZE + 1,
    pageSize: PAGE_SIZE,
    total: found.length,
  };
}

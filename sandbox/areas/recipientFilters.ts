import type { MessageCenterVm } from '../../src/screens/network/messageCenter/actions';
import type {
  FilterDropdown,
  FilterOption,
  RefineEntry,
  TabVm,
} from '../../src/screens/network/messageCenter/recipients/records';
import { school, sportOf } from '../school';
import { choice } from '../school/intramurals';
import type { Member } from '../school/records';
import type { Filter } from './recipients';

/** What a school's staff can choose the recipients of a message by. */

export const ALL: FilterOption = { id: 'all', name: 'All' };
const EITHER = [-1, 1, 0].map(id => ({ id, name: ['Not Set', 'No', 'Yes'][id + 1]! }));
const flag = (isOn: boolean) => (isOn ? '1' : '0');

const dropdown = (labelText: string, options: FilterOption[], own: FilterDropdown = {}): FilterDropdown => ({
  labelText,
  options,
  selectedIndex: 0,
  selectedValue: options[0]?.id,
  showMe: true,
  ...own,
});
const refine = (refineVal: number, labelText: string, options: FilterOption[]) =>
  dropdown(labelText, options, { refineVal });

const sportsOf = (networkId: string, category: unknown) =>
  school.sports
    .where(sport => sport.networkId === networkId)
    .filter(({ isClub }) => category === ALL.id || (category === 'club') === isClub)
    .map((sport): FilterOption => ({ ...choice(sport), extraInfoDic: { enableClub: flag(sport.isClub) } }));

function seasonName(id: string): string {
  const { name, year } = school.seasons.get(id);
  return `${name} ${year}`;
}

/** What each level offers within the choices above it, by the number that the app asks with. */
export const LEVELS: Record<number, (networkId: string, above: Filter) => FilterOption[]> = {
  0: () => school.seasons.all.map(({ id }) => ({ id, name: seasonName(id) })),
  1: (networkId, { category }) => sportsOf(networkId, category),
  2: (networkId, { sportId, yearSeason }) =>
    school.leagues
      .where(league => league.sportId === sportId && (yearSeason === ALL.id || league.seasonId === yearSeason))
      .filter(league => sportOf(league).networkId === networkId)
      .map(
        (league): FilterOption => ({
          id: league.id,
          // Every season has leagues of the same names.
          name: yearSeason === ALL.id ? `${league.name}, ${seasonName(league.seasonId)}` : league.name,
          extraInfoDic: {
            enableTeamPayment: flag(league.chargeTeam),
            enablePlayerPayment: flag(league.chargePlayer),
          },
        }),
      ),
  3: (networkId, { leagueId }) =>
    school.divisions
      .where(division => division.leagueId === leagueId)
      .filter(() => sportOf(school.leagues.get(leagueId as string)).networkId === networkId)
      .map(choice),
  4: (networkId, { facilityId }) =>
    school.surfaces
      .where(surface => String(surface.facilityId) === String(facilityId))
      .filter(surface => school.facilities.get(surface.facilityId).networkId === networkId)
      .map(choice),
  5: (networkId, { fitnessClassId }) =>
    school.sessions
      .where(session => String(session.classId) === String(fitnessClassId))
      .filter(session => school.classes.get(session.classId).networkId === networkId)
      .map(({ id, start }) => ({
        id,
        name: start.toLocaleString('en-US', { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }),
      })),
};
export const offer = (level: number, networkId: string, above: Filter = {}): FilterOption[] => [
  ALL,
  ...LEVELS[level]!(networkId, above),
];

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

const places = (networkId: string): TabVm => ({
  facilityDropdown: dropdown('Facility', [
    ALL,
    ...school.facilities.where(one => one.networkId === networkId).map(choice),
  ]),
  surfaceDropdown: dropdown('Surface', [ALL]),
  gameDateLabelText: 'Game Date',
  gameDateLabelToText: 'to',
});

/** The refines that a tab offers: those with a dropdown, and the dates. */
function withRefineMap(dropdowns: Record<string, FilterDropdown>, dates: number): TabVm {
  const refineMap = Object.values(dropdowns).map(
    ({ refineVal, labelText }): RefineEntry => ({ id: refineVal!, name: labelText! }),
  );
  return { ...dropdowns, refineMap: [...refineMap, { id: dates, name: 'Game Date' }] };
}

function classTab(networkId: string, kind: 'fitness' | 'reservation', people: Record<string, FilterDropdown>): TabVm {
  const classes = school.classes.where(one => one.networkId === networkId && one.kind === kind);
  return {
    ...withRefineMap(people, 3),
    showMe: classes.length > 0,
    classDropdown: dropdown('Class', [ALL, ...classes.map(choice)]),
    sessionDropdown: dropdown('Session', [ALL], { showMe: false }),
    waitListDropdown: dropdown('Waitlist', EITHER),
    gameDateLabelText: 'Session Date',
    gameDateLabelToText: 'to',
  };
}

export function filterTabs(networkId: string): MessageCenterVm {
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
          playerEligibilityDropdown: refine(9, 'Player Eligibility', EITHER),
          formDropdown: refine(10, 'Forms', EITHER),
          quizDropdown: refine(11, 'Quizzes', EITHER),
          ssoPlayerEligibilityDropdown: refine(13, 'SSO Player Eligibility', EITHER),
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

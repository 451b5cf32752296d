import type { MessageCenterVm } from '../../src/screens/network/messageCenter/actions';
import type {
  FilterDropdown,
  FilterOption,
  RefineEntry,
  TabVm,
} from '../../src/screens/network/messageCenter/recipients/records';
import { db, sportOf } from '../db';
import { idAndName } from '../db/intramurals';
import type { Member } from '../db/records';
import type { Filter } from './recipients';

/** The filters for the recipients of a staff message. */

export const ALL: FilterOption = { id: 'all', name: 'All' };
const YES_NO_OPTIONS = [-1, 1, 0].map(id => ({ id, name: ['Not Set', 'No', 'Yes'][id + 1]! }));
const flag = (isOn: boolean) => (isOn ? '1' : '0');

const dropdown = (labelText: string, options: FilterOption[], overrides: FilterDropdown = {}): FilterDropdown => ({
  labelText,
  options,
  selectedIndex: 0,
  selectedValue: options[0]?.id,
  showMe: true,
  ...overrides,
});
const refine = (refineVal: number, labelText: string, options: FilterOption[]) =>
  dropdown(labelText, options, { refineVal });

const sportsOf = (networkId: string, category: unknown) =>
  db.sports
    .where(sport => sport.networkId === networkId)
    .filter(({ isClub }) => category === ALL.id || (category === 'club') === isClub)
    .map((sport): FilterOption => ({ ...idAndName(sport), extraInfoDic: { enableClub: flag(sport.isClub) } }));

function seasonName(id: string): string {
  const { name, year } = db.seasons.get(id);
  return `${name} ${year}`;
}

/** The options of each dropdown, by the number that the app sends. They depend on the choices in those above. */
export const LEVELS: Record<number, (networkId: string, above: Filter) => FilterOption[]> = {
  0: () => db.seasons.all.map(({ id }) => ({ id, name: seasonName(id) })),
  1: (networkId, { category }) => sportsOf(networkId, category),
  2: (networkId, { sportId, yearSeason }) =>
    db.leagues
      .where(league => league.sportId === sportId && (yearSeason === ALL.id || league.seasonId === yearSeason))
      .filter(league => sportOf(league).networkId === networkId)
      .map(
        (league): FilterOption => ({
          id: league.id,
          // Leagues of different seasons can have the same name.
          name: yearSeason === ALL.id ? `${league.name}, ${seasonName(league.seasonId)}` : league.name,
          extraInfoDic: {
            enableTeamPayment: flag(league.chargeTeam),
            enablePlayerPayment: flag(league.chargePlayer),
          },
        }),
      ),
  3: (networkId, { leagueId }) =>
    db.divisions
      .where(division => division.leagueId === leagueId)
      .filter(() => sportOf(db.leagues.get(leagueId as string)).networkId === networkId)
      .map(idAndName),
  4: (networkId, { facilityId }) =>
    db.surfaces
      .where(surface => String(surface.facilityId) === String(facilityId))
      .filter(surface => db.facilities.get(surface.facilityId).networkId === networkId)
      .map(idAndName),
  5: (networkId, { fitnessClassId }) =>
    db.sessions
      .where(session => String(session.classId) === String(fitnessClassId))
      .filter(session => db.classes.get(session.classId).networkId === networkId)
      .map(({ id, start }) => ({
        id,
        name: start.toLocaleString('en-US', { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }),
      })),
};
export const filterOptions = (level: number, networkId: string, above: Filter = {}): FilterOption[] => [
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

const leagueDropdowns = (networkId: string) => ({
  categoryDropdown: dropdown('Category', [ALL, { id: 'intramural', name: 'Intramural' }, { id: 'club', name: 'Club' }]),
  seasonDropdown: dropdown('Season', filterOptions(0, networkId)),
  sportDropdown: dropdown('Sport', filterOptions(1, networkId, { category: ALL.id })),
  leagueDropdown: dropdown('League', [ALL], { showMe: false }),
  divisionDropdown: dropdown('Division', [ALL], { showMe: false }),
});

const facilityDropdowns = (networkId: string): TabVm => ({
  facilityDropdown: dropdown('Facility', [
    ALL,
    ...db.facilities.where(one => one.networkId === networkId).map(idAndName),
  ]),
  surfaceDropdown: dropdown('Surface', [ALL]),
  gameDateLabelText: 'Game Date',
  gameDateLabelToText: 'to',
});

/** Adds the list of all filters that a tab offers: one for each dropdown, and one for the dates. */
function withRefineMap(dropdowns: Record<string, FilterDropdown>, dates: number): TabVm {
  const refineMap = Object.values(dropdowns).map(
    ({ refineVal, labelText }): RefineEntry => ({ id: refineVal!, name: labelText! }),
  );
  return { ...dropdowns, refineMap: [...refineMap, { id: dates, name: 'Game Date' }] };
}

function classTab(networkId: string, kind: 'fitness' | 'reservation', people: Record<string, FilterDropdown>): TabVm {
  const classes = db.classes.where(one => one.networkId === networkId && one.kind === kind);
  return {
    ...withRefineMap(people, 3),
    showMe: classes.length > 0,
    classDropdown: dropdown('Class', [ALL, ...classes.map(idAndName)]),
    sessionDropdown: dropdown('Session', [ALL], { showMe: false }),
    waitListDropdown: dropdown('Waitlist', YES_NO_OPTIONS),
    gameDateLabelText: 'Session Date',
    gameDateLabelToText: 'to',
  };
}

export function filterTabs(networkId: string): MessageCenterVm {
  const network = db.networks.get(networkId);
  const people = personRefines(db.members.where(one => one.memberships.some(at => at.networkId === networkId)));
  return {
    defaultTab: 0,
    allTab: {
      leftPartVo: leagueDropdowns(networkId),
      ...withRefineMap(
        {
          ...people,
          suspendedStatusDropdown: refine(3, 'Suspended', YES_NO_OPTIONS),
          teamApprovalDropdown: refine(4, 'Approved Teams', YES_NO_OPTIONS),
          teamPaymentDropdown: refine(5, 'Team Payment', YES_NO_OPTIONS),
          playerPaymentDropdown: refine(6, 'Player Payment', YES_NO_OPTIONS),
          teamPlayerReqDropwodn: refine(7, 'Teams Below Min. Players', YES_NO_OPTIONS),
          teamInPlayoffDropdown: refine(8, 'Teams in Playoffs', YES_NO_OPTIONS),
          playerEligibilityDropdown: refine(9, 'Player Eligibility', YES_NO_OPTIONS),
          formDropdown: refine(10, 'Forms', YES_NO_OPTIONS),
          quizDropdown: refine(11, 'Quizzes', YES_NO_OPTIONS),
          ssoPlayerEligibilityDropdown: refine(13, 'SSO Player Eligibility', YES_NO_OPTIONS),
        },
        12,
      ),
      ...facilityDropdowns(networkId),
    },
    teamTab: {
      leftPartVo: leagueDropdowns(networkId),
      ...withRefineMap(
        {
          teamApprovalDropdown: refine(0, 'Approved', YES_NO_OPTIONS),
          teamPaymentDropdown: refine(1, 'Team Payment', YES_NO_OPTIONS),
          teamPlayerReqDropwodn: refine(2, 'Below Min. Players', YES_NO_OPTIONS),
          teamInPlayoffDropdown: refine(3, 'In Playoffs', YES_NO_OPTIONS),
        },
        4,
      ),
      ...facilityDropdowns(networkId),
    },
    fitnessTab: { ...classTab(networkId, 'fitness', people), fitnessName: network.fitnessName },
    reservationTab: { ...classTab(networkId, 'reservation', people), reservationName: network.reservationName },
    memberTabGenderDropdown: dropdown('Gender', GENDERS),
  };
}

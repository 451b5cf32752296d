import { isEqual } from '@/core/utils';
import { t } from '@/i18n';
import type { FilterDropdown, FilterOption, RefineEntry, TabVm } from './records';

export type TabName = 'all' | 'team' | 'fitness' | 'reservation';

/**
 * The filters that a tab always has, and those for the place, which are shown with the dates. Each filter comes after
 * those that it depends on.
 */
const LEVELS = [
  'category',
  'season',
  'sport',
  'league',
  'division',
  'facility',
  'surface',
  'class',
  'session',
  'waitList',
] as const;
export type Level = (typeof LEVELS)[number];

/** The number of the refine for dates, which has no dropdown. */
export const DATE_REFINE: Record<TabName, number> = { all: 12, team: 4, fitness: 3, reservation: 3 };

/** The filters of a tab: their options, and the chosen values. */
export interface FilterTab {
  dropdowns: Partial<Record<Level, FilterDropdown>>;
  values: Partial<Record<Level, FilterOption>>;
  refineMap: RefineEntry[];
  /** By the number of the refine, like `refineValues`. */
  refineDropdowns: Record<number, FilterDropdown>;
  refineValues: Record<number, FilterOption | undefined>;
  /** The numbers of the refines in use, in the order in which they were added. */
  added: number[];
  start: string;
  end: string;
}

export const byIndex = (dropdown?: FilterDropdown) => dropdown?.options?.[dropdown.selectedIndex ?? -1];
const byValue = (dropdown?: FilterDropdown) => dropdown?.options?.find(({ id }) => id === dropdown.selectedValue);

const isAll = ({ id }: FilterOption) => String(id).toLowerCase() === 'all';
const isOffered = (dropdown?: FilterDropdown) => !!dropdown?.showMe && !!dropdown.options?.length;

/**
 * If the filter for the season is hidden, chooses all seasons. Otherwise it would exclude people, and the user wouldn't
 * see why.
 */
const seasonOf = (dropdown?: FilterDropdown) =>
  (isOffered(dropdown) && byIndex(dropdown)) ||
  (dropdown?.options?.find(isAll) ?? { id: 'all', name: t('screens.network.messageCenter.All') });
const firstOf = (level: Level, dropdown?: FilterDropdown) =>
  level === 'season' ? seasonOf(dropdown) : byIndex(dropdown);

/** Makes a tab with the values that the server has preselected. */
export function buildTab(vm?: TabVm | null, now = new Date().toISOString()): FilterTab {
  const tab = vm ?? {};
  const dropdowns: FilterTab['dropdowns'] = {};
  const values: FilterTab['values'] = {};
  for (const level of LEVELS) {
    const name = `${level}Dropdown` as const;
    const dropdown = tab.leftPartVo?.[name] ?? tab[name];
    dropdowns[level] = dropdown;
    values[level] = level === 'category' ? byValue(dropdown) : firstOf(level, dropdown);
  }
  const refines = Object.values(tab).filter(
    member => member?.refineVal !== undefined && member.refineVal !== null,
  ) as FilterDropdown[];
  const refineDropdowns = Object.fromEntries(refines.map(dropdown => [Number(dropdown.refineVal), dropdown]));
  const refineValues = Object.fromEntries(refines.map(dropdown => [Number(dropdown.refineVal), byIndex(dropdown)]));
  const refineMap = tab.refineMap ?? [];
  return { dropdowns, values, refineMap, refineDropdowns, refineValues, added: [], start: now, end: now };
}

/**
 * The levels that are reset when a level changes, the nearest first. The season isn't reset with the category, because
 * it stays as long as its row is shown.
 */
const BELOW: Partial<Record<Level, Level[]>> = {
  category: ['sport', 'league', 'division'],
  season: ['sport', 'league', 'division'],
  sport: ['league', 'division'],
  league: ['division'],
  facility: ['surface'],
  class: ['session'],
};

/** Resets the levels below a level at once, without waiting for their new options, because these may fail to load. */
function resetBelow(tab: FilterTab, level: Level): FilterTab {
  const dropdowns = { ...tab.dropdowns };
  const values = { ...tab.values };
  for (const [distance, below] of (BELOW[level] ?? []).entries()) {
    const options = dropdowns[below]?.options?.filter(isAll) ?? [];
    dropdowns[below] = { ...dropdowns[below], options, ...(distance > 0 && { showMe: false }) };
    values[below] = options[0];
  }
  return { ...tab, dropdowns, values };
}

/** The refines that only work if the sport or the league supports them. `flag` is the server's name for this. */
const REQUIRED_FLAGS = {
  all: [
    { level: 'sport', flag: 'enableClub', refine: 10, text: 'FormsFilterHasBeenRemoved' },
    { level: 'league', flag: 'enableTeamPayment', refine: 5, text: 'TeamPaymentFilterHasBeenRemovedTeam' },
    { level: 'league', flag: 'enablePlayerPayment', refine: 6, text: 'TeamPaymentFilterHasBeenRemovedPlayer' },
  ],
  team: [{ level: 'league', flag: 'enableTeamPayment', refine: 1, text: 'TeamPaymentFilterHasBeenRemovedTeam' }],
  fitness: [],
  reservation: [],
} as const;

const unsupportedRefines = (name: TabName, { values }: FilterTab) =>
  REQUIRED_FLAGS[name].filter(({ level, flag }) => {
    const chosen = values[level];
    return chosen && !isAll(chosen) && chosen.extraInfoDic?.[flag] !== '1';
  });

/**
 * Chooses a value, and removes the refines that the new sport or league doesn't support. `removed` has the key of a
 * text about each of them.
 */
export function choose(name: TabName, tab: FilterTab, level: Level, option: FilterOption) {
  const chosen = resetBelow({ ...tab, values: { ...tab.values, [level]: option } }, level);
  const removed = unsupportedRefines(name, chosen).filter(({ refine }) => tab.added.includes(refine));
  const refineValues = { ...tab.refineValues };
  for (const { refine } of removed) refineValues[refine] = undefined;
  const added = tab.added.filter(refine => removed.every(one => one.refine !== refine));
  return { tab: { ...chosen, refineValues, added }, removed: removed.map(({ text }) => text) };
}

/** Returns the refines that can be added: not in use yet, supported, and with options unless they need none. */
export function refinesToAdd(name: TabName, tab: FilterTab): RefineEntry[] {
  const taken = [...tab.added, ...unsupportedRefines(name, tab).map(({ refine }) => refine)];
  return tab.refineMap.filter(({ id }) => {
    const hasChoices = Number(id) === DATE_REFINE[name] || tab.refineDropdowns[Number(id)]?.options?.length;
    return hasChoices && !taken.includes(Number(id));
  });
}

const RequestDropDownType = { Season: 0, Sport: 1, League: 2, Division: 3, Surface: 4, FitnessSession: 5 } as const;

export interface DropdownRequest {
  forTab: TabName;
  /** The chosen option that has caused the request. */
  originalItem: FilterOption;
  requestDropDownType: number;
  schoolId: string;
  [above: string]: unknown;
}

/** Returns the requests to send when a level has changed. They load the options of the levels that depend on it. */
export function requestsAfter(
  forTab: TabName,
  { values }: FilterTab,
  level: Level,
  schoolId: string,
): DropdownRequest[] {
  const originalItem = values[level];
  if (!originalItem) return [];
  const request = (requestDropDownType: number, above: object) => ({
    forTab,
    originalItem,
    schoolId,
    requestDropDownType,
    ...above,
  });
  const category = values.category?.id;
  const yearSeason = values.season?.id;
  const sportId = values.sport?.id;
  const { id } = originalItem;
  const type = RequestDropDownType;
  switch (level) {
    case 'category':
      return [request(type.Season, { category }), request(type.Sport, { category, yearSeason: 'all' })];
    case 'season':
      return [request(type.Sport, { category, yearSeason })];
    case 'sport':
      return [request(type.League, { category, yearSeason, sportId })];
    case 'league':
      return [request(type.Division, { category, yearSeason, sportId, leagueId: id })];
    case 'facility':
      return [request(type.Surface, { facilityId: id })];
    case 'class':
      return [request(type.FitnessSession, { fitnessClassId: id })];
    default:
      return [];
  }
}

/** By the type of the request: the level that gets the options, and the levels whose change sends the request. */
const DROPDOWN_REQUESTS: { level: Level; above: Level[]; isShown?: true }[] = [
  { level: 'season', above: ['category'] },
  { level: 'sport', above: ['category', 'season'] },
  { level: 'league', above: ['sport'], isShown: true },
  { level: 'division', above: ['league'], isShown: true },
  { level: 'surface', above: ['facility'] },
  { level: 'session', above: ['class'], isShown: true },
];

export interface DropdownReply {
  options?: FilterOption[] | null;
  showMe?: boolean;
}

/** Stores the options of a level, unless the choices that they depend on have changed since the request. */
export function receiveDropdown(tab: FilterTab, request: DropdownRequest, reply: DropdownReply): FilterTab {
  const { forTab, originalItem, schoolId } = request;
  const answered = DROPDOWN_REQUESTS[request.requestDropDownType];
  const isAwaited = answered?.above.some(level =>
    requestsAfter(forTab, tab, level, schoolId).some(one => isEqual(one, request)),
  );
  if (!answered || !isAwaited) return tab;
  const { level, isShown = reply.showMe } = answered;
  const options = reply.options ?? [];

  const needsOne = level === 'division' || (level === 'league' && forTab === 'all');
  const dropdown = { ...tab.dropdowns[level], options, showMe: isShown && !(needsOne && isAll(originalItem)) };
  const isKept = level === 'season' && [tab.dropdowns.season, dropdown].every(isOffered) && !!tab.values.season;
  const received = {
    ...tab,
    dropdowns: { ...tab.dropdowns, [level]: dropdown },
    values: { ...tab.values, [level]: isKept ? tab.values.season : firstOf(level, dropdown) },
  };
  // The leagues depend on the season, which may have changed.
  return level === 'season' && !isKept ? resetBelow(received, 'sport') : received;
}

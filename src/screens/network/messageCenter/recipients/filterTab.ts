import type { FilterDropdown, FilterOption, RefineEntry, TabVm } from './records';

export type TabName = 'all' | 'team' | 'fitness' | 'reservation';

/** The filters of a tab that are always there, and those of its dates, in the order in which they depend on each other. */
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

/** The refine with the dates: it has no dropdown of its own. */
export const DATE_REFINE: Record<TabName, number> = { all: 12, team: 4, fitness: 3, reservation: 3 };

/** What is chosen in a tab, and what there is to choose. */
export interface FilterTab {
  dropdowns: Partial<Record<Level, FilterDropdown>>;
  values: Partial<Record<Level, FilterOption>>;
  refineMap: RefineEntry[];
  /** By the refine's number, as are the values. */
  refineDropdowns: Record<number, FilterDropdown>;
  refineValues: Record<number, FilterOption | undefined>;
  /** The refines in use, in the order in which they were added. */
  added: number[];
  /** Those that the chosen sport or league rules out. */
  hidden: number[];
  start: string;
  end: string;
}

export const byIndex = (dropdown?: FilterDropdown) => dropdown?.options?.[dropdown.selectedIndex ?? -1];
const byValue = (dropdown?: FilterDropdown) => dropdown?.options?.find(({ id }) => id === dropdown.selectedValue);

/** A tab with the server's own choices. */
export function buildTab(tab: TabVm = {}, now = new Date().toISOString()): FilterTab {
  const dropdowns: FilterTab['dropdowns'] = {};
  const values: FilterTab['values'] = {};
  for (const level of LEVELS) {
    const dropdown: FilterDropdown = tab.leftPartVo?.[`${level}Dropdown`] ?? tab[`${level}Dropdown`];
    dropdowns[level] = dropdown;
    values[level] = level === 'category' ? byValue(dropdown) : byIndex(dropdown);
  }
  const refines = Object.values(tab).filter(
    member => member?.refineVal !== undefined && member.refineVal !== null,
  ) as FilterDropdown[];
  const refineDropdowns = Object.fromEntries(refines.map(dropdown => [Number(dropdown.refineVal), dropdown]));
  const refineValues = Object.fromEntries(refines.map(dropdown => [Number(dropdown.refineVal), byIndex(dropdown)]));
  const { refineMap = [] } = tab;
  return { dropdowns, values, refineMap, refineDropdowns, refineValues, added: [], hidden: [], start: now, end: now };
}

/** What can be added still: not what is there or ruled out, nor what the server gives no choices for. */
export const refinesToAdd = (name: TabName, { refineMap, added, hidden, refineDropdowns }: FilterTab): RefineEntry[] =>
  refineMap.filter(({ id }) => {
    const number = Number(id);
    const hasChoices = number === DATE_REFINE[name] || refineDropdowns[number]?.options?.length;
    return hasChoices && !added.includes(number) && !hidden.includes(number);
  });

const RequestDropDownType = { Season: 0, Sport: 1, League: 2, Division: 3, Surface: 4, FitnessSession: 5 } as const;

export interface DropdownRequest {
  forTab: TabName;
  /** The choice that the request follows from. */
  originalItem: FilterOption;
  requestDropDownType: number;
  schoolId: string;
  [above: string]: unknown;
}

/** What is to be asked for when a level has got another value: the choices of the level below it. */
export function requestsAfter(
  forTab: TabName,
  { values }: FilterTab,
  level: Level,
  schoolId: string,
): DropdownRequest[] {
  const originalItem = values[level];
  if (!originalItem) return [];
  const request = (requestDropDownType: number, above: object) => ({
    ...{ forTab, originalItem, schoolId, requestDropDownType },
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

/** By the type of a request: the level that it fills, the one it follows from, and those that fall back. */
const ANSWERED: { level: Level; above: Level[]; fallBack: Level[]; hide: Level[]; isShown?: true }[] = [
  { level: 'season', above: ['category'], fallBack: ['sport', 'league', 'division'], hide: ['league', 'division'] },
  {
    level: 'sport',
    above: ['category', 'season'],
    fallBack: ['sport', 'league', 'division'],
    hide: ['league', 'division'],
  },
  { level: 'league', above: ['sport'], fallBack: ['league', 'division'], hide: ['division'], isShown: true },
  { level: 'division', above: ['league'], fallBack: ['division'], hide: [], isShown: true },
  { level: 'surface', above: ['facility'], fallBack: ['surface'], hide: [] },
  { level: 'session', above: ['class'], fallBack: ['session'], hide: [], isShown: true },
];

const isAll = ({ id }: FilterOption) => String(id).toLowerCase() === 'all';

/** The refines that a sport or a league has to support, by what the server calls it. */
const SUPPORT: Record<string, { sport: [string, number][]; league: [string, number][] }> = {
  all: {
    sport: [['enableClub', 10]],
    league: [
      ['enableTeamPayment', 5],
      ['enablePlayerPayment', 6],
    ],
  },
  team: { sport: [], league: [['enableTeamPayment', 1]] },
};

export interface DropdownReply {
  options?: FilterOption[];
  showMe?: boolean;
}

/** Takes the choices of a level. `removed` names what the new sport or league doesn't support any more. */
export function receiveDropdown(
  tab: FilterTab,
  { forTab, originalItem, requestDropDownType }: DropdownRequest,
  { options = [], showMe }: DropdownReply,
): { tab: FilterTab; removed: string[] } {
  const answered = ANSWERED[requestDropDownType];
  // The reply belongs to a choice that has been changed since.
  if (!answered?.above.some(level => tab.values[level]?.id === originalItem.id)) return { tab, removed: [] };
  const { level, fallBack, hide, isShown } = answered;

  const dropdowns = { ...tab.dropdowns };
  const show = (one: Level, isVisible: boolean) => {
    if (dropdowns[one]) dropdowns[one] = { ...dropdowns[one], showMe: isVisible };
  };
  dropdowns[level] = { ...dropdowns[level], options, showMe: isShown ?? showMe };
  for (const one of hide) show(one, false);
  if (isAll(originalItem) && (level === 'division' || (level === 'league' && forTab === 'all'))) show(level, false);

  const values = { ...tab.values };
  // The season stays as long as it is offered.
  const gone = options.some(({ id }) => id === values[level]?.id) ? fallBack : [level, ...fallBack];
  for (const one of gone) values[one] = byIndex(dropdowns[one]);

  const support = SUPPORT[forTab];
  if (!support || level === 'surface') return { tab: { ...tab, dropdowns, values }, removed: [] };
  const missing = (needs: [string, number][]) =>
    isAll(originalItem) ? [] : needs.filter(([flag]) => originalItem.extraInfoDic?.[flag] !== '1');
  const ruledOut = level === 'league' ? missing(support.sport) : level === 'division' ? missing(support.league) : [];
  const numbers = ruledOut.map(([, refine]) => refine);
  const kept = level === 'division' ? tab.hidden.filter(one => support.sport.some(([, refine]) => refine === one)) : [];
  return {
    tab: {
      ...tab,
      dropdowns,
      values,
      hidden: [...kept, ...numbers],
      added: tab.added.filter(refine => !numbers.includes(refine)),
    },
    removed: ruledOut.filter(([, refine]) => tab.added.includes(refine)).map(([flag]) => flag),
  };
}

import { emptyIfNull, isEqual } from '@/core/utils';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersFilter, LeadersSearchVo, LeadersViewModel } from './records';

const PAGE_SIZE = 50;
const ALL: LeadersFilter = { seasonFrom: '', seasonTo: '', sportId: '', leagueId: '', divisionId: '' };

/** The filter starts with what the server filled the first list by. */
export function withFilter(tab: LeadersTab, viewModel: Omit<LeadersViewModel, 'filter' | 'originalFilter'>) {
  const { topsField, defaultsOf } = LEADERS[tab];
  const defaults = Object.entries(defaultsOf(viewModel).filter).filter(([, value]) => value);
  const filter: LeadersFilter = { ...ALL, ...Object.fromEntries(defaults) };
  const tops = { [topsField]: emptyIfNull(viewModel[topsField]) };
  return { ...viewModel, ...tops, filter, originalFilter: filter } as LeadersViewModel;
}

export const isFiltered = ({ filter, originalFilter }: LeadersViewModel) => !isEqual(filter, originalFilter);

const firstSearch = (tab: LeadersTab) => {
  const { firstPage, sortField, firstSort } = LEADERS[tab];
  return { pageIndex: firstPage, pageSize: PAGE_SIZE, [sortField]: firstSort, isReverseSort: true };
};

/** The search for a list: paging and sort of the list that is shown, and the filter as it is chosen now. */
export const nextSearch = (tab: LeadersTab, viewModel: LeadersViewModel, schoolId: string): LeadersSearchVo => ({
  ...firstSearch(tab),
  ...viewModel.curSearchVo,
  ...viewModel.filter,
  [LEADERS[tab].schoolField]: schoolId,
});

/** A submitted filter starts at the first page, in the server's own order. */
export const submittedSearch = (tab: LeadersTab, viewModel: LeadersViewModel, schoolId: string): LeadersSearchVo => ({
  ...nextSearch(tab, viewModel, schoolId),
  ...firstSearch(tab),
  ...LEADERS[tab].defaultsOf(viewModel).search,
});

/** The column that sorts the list already turns its order round; another one starts with the highest. */
export function sortedSearch(
  tab: LeadersTab,
  viewModel: LeadersViewModel,
  schoolId: string,
  sort: string,
): LeadersSearchVo {
  const { sortField } = LEADERS[tab];
  const search = nextSearch(tab, viewModel, schoolId);
  return { ...search, [sortField]: sort, isReverseSort: search[sortField] !== sort || !search.isReverseSort };
}

/** The complete list behind a card, its highest first; null where the list held is that very one. */
export function completeListSearch(
  tab: LeadersTab,
  viewModel: LeadersViewModel,
  schoolId: string,
  sort?: string,
): LeadersSearchVo | null {
  const { sortField } = LEADERS[tab];
  const search = nextSearch(tab, viewModel, schoolId);
  const isHeld = (!sort || search[sortField] === sort) && search.isReverseSort;
  if (viewModel.completenessData && isHeld) return null;
  return { ...search, ...(sort && { [sortField]: sort }), isReverseSort: true };
}

interface LeadersLoad {
  searchVo: LeadersSearchVo;
  isCompleteness: boolean;
  needClear: boolean;
  isBackground?: boolean;
}

/**
 * Takes a list over. What was loaded for an earlier filter goes now, not before the new list is there. The filter closes
 * unless the list was only renewed.
 */
export function takeList(
  tab: LeadersTab,
  viewModel: LeadersViewModel,
  reply: any,
  { searchVo, isCompleteness, needClear, isBackground }: LeadersLoad,
): LeadersViewModel {
  const { topsField, topsOf } = LEADERS[tab];
  return {
    ...viewModel,
    ...(needClear && {
      completenessData: null,
      [topsField]: null,
      isFilterOpen: isBackground && viewModel.isFilterOpen,
    }),
    ...(isCompleteness ? { completenessData: reply } : { [topsField]: topsOf(reply) }),
    isCompleteness,
    curSearchVo: searchVo,
  };
}

import { emptyIfNull, isEqual } from '@/core/utils';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersFilter, LeadersReply, LeadersSearchVo, LeadersViewModel } from './records';

const PAGE_SIZE = 50;
const ALL: LeadersFilter = { seasonFrom: '', seasonTo: '', sportId: '', leagueId: '', divisionId: '' };

/** Adds the filter to a loaded view model. It starts with what the server has used for the first list. */
export function withFilter(tab: LeadersTab, viewModel: LeadersReply): LeadersViewModel {
  const { topsField, defaultsOf } = LEADERS[tab];
  const defaults = Object.entries(defaultsOf(viewModel).filter).filter(([, value]) => value);
  const filter: LeadersFilter = { ...ALL, ...Object.fromEntries(defaults) };
  const tops = { [topsField]: emptyIfNull(viewModel[topsField]) };
  return { ...viewModel, ...tops, filter, originalFilter: filter };
}

export const isFiltered = ({ filter, originalFilter }: LeadersViewModel) => !isEqual(filter, originalFilter);

const firstSearch = (tab: LeadersTab) => {
  const { firstPage, sortField, firstSort } = LEADERS[tab];
  return { pageIndex: firstPage, pageSize: PAGE_SIZE, [sortField]: firstSort, isReverseSort: true };
};

/** The next search: the page and the sort order of the last one, and the current choices of the filter. */
export const nextSearch = (tab: LeadersTab, viewModel: LeadersViewModel, schoolId: string): LeadersSearchVo => ({
  ...firstSearch(tab),
  ...viewModel.curSearchVo,
  ...viewModel.filter,
  [LEADERS[tab].schoolField]: schoolId,
});

/** A submitted filter starts at the first page, in the server's sort order. */
export const submittedSearch = (tab: LeadersTab, viewModel: LeadersViewModel, schoolId: string): LeadersSearchVo => ({
  ...nextSearch(tab, viewModel, schoolId),
  ...firstSearch(tab),
  ...LEADERS[tab].defaultsOf(viewModel).search,
});

/** If the list is already sorted by this column, the order is reversed. Otherwise the highest value comes first. */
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

/** The search for a card's complete list, with the highest value first. Null if exactly this list is already loaded. */
export function completeListSearch(
  tab: LeadersTab,
  viewModel: LeadersViewModel,
  schoolId: string,
  sort?: string,
): LeadersSearchVo | null {
  const { sortField } = LEADERS[tab];
  const search = nextSearch(tab, viewModel, schoolId);
  const isLoaded = (!sort || search[sortField] === sort) && search.isReverseSort;
  if (viewModel.completenessData && isLoaded) return null;
  return { ...search, ...(sort && { [sortField]: sort }), isReverseSort: true };
}

interface LeadersLoad {
  searchVo: LeadersSearchVo;
  isCompleteness: boolean;
  needClear: boolean;
  isBackground?: boolean;
}

/**
 * Stores a loaded list. With `needClear`, the lists of the earlier filter are deleted. They have stayed visible until
 * this reply. The filter dialog closes, too, but not after a load in the background.
 */
export function storeList(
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
    ...(isCompleteness ? { completenessData: reply } : { [topsField]: emptyIfNull(topsOf(reply)) }),
    isCompleteness,
    curSearchVo: searchVo,
  };
}

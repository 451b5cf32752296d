import { endpoint, post } from '@/core/api/endpoint';

export const PAGE_SIZE = 10;

/** The types of results. The search for everything treats all other types as teams. */
export const ITEM_TYPE = { MEMBER: '0', SPORT: '2', LEAGUE: '3', HIDDEN: '4', CLASS: '7', SESSION: '8' } as const;

/** `type` is an `ITEM_TYPE`, and `key` is the ID. */
export interface QuickSearchItem {
  type: string;
  key: string;
  value: string;
  image?: string | null;
  description?: string;
  /** The school of a class or a session. */
  schoolId?: string;
}

/** The filters of a search. An empty text means "all". */
export const NO_FILTERS = { gender: '', schoolId: '', sportId: '', leagueId: '', divisionId: '', teamId: '' };
export type SearchFilters = typeof NO_FILTERS;

const NULL_FILTERS = Object.fromEntries(Object.keys(NO_FILTERS).map(name => [name, null]));

type SearchRequest = (memberId: string, text: string, filters: SearchFilters) => object;

/** The request for each kind of search. The server expects exactly these keys, with their capital letters. */
const SEARCH_REQUESTS = {
  all: (MemberId, text) => ({ MemberId, text, searchType: 0, ...NO_FILTERS }),
  member: (memberId, text, filters) => ({ memberId, text, searchType: 1, ...filters }),
  team: (memberId, text, filters) => ({ memberId, text, searchType: 2, ...filters, gender: null, teamId: null }),
  sport: (memberId, text) => ({ memberId, text, searchType: 3, ...NO_FILTERS }),
  network: (memberId, Text) => ({ memberId, Text, searchType: 5, ...NULL_FILTERS }),
  session: (memberId, text) => ({ memberId, text, searchType: 7, ...NO_FILTERS }),
} satisfies Record<string, SearchRequest>;
export type SearchKind = keyof typeof SEARCH_REQUESTS;

/** Loads a page of results. `pageNdx` starts at 1. */
export const quickSearch = endpoint(
  (kind: SearchKind, memberId: string, text: string, filters: SearchFilters, pageNdx: number) => {
    const request = (SEARCH_REQUESTS[kind] as SearchRequest)(memberId, text, filters);
    return post<QuickSearchItem[] | null>('/v3/search/quicksearch', { ...request, pageNdx, pageSize: PAGE_SIZE });
  },
);

/** A choice of a filter. An empty value means "all". */
export interface SearchFilterOption {
  text: string;
  value: string;
}

/** Loads the choices of a filter. `id` is what is chosen in the filter above, or the member's ID for the first one. */
export const getFilter = endpoint((type: number, id: string) =>
  post<SearchFilterOption[] | null>('/v3/search/getfilter', { id, type }),
);

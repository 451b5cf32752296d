import { endpoint, post } from '@/core/api/endpoint';

export const PAGE_SIZE = 10;

/** What an item is. The search of everything takes all other types for teams. */
export const ITEM_TYPE = { MEMBER: '0', SPORT: '2', LEAGUE: '3', HIDDEN: '4', CLASS: '7', SESSION: '8' } as const;

/** Something found; its `type` tells what, and `key` is its id. */
export interface QuickSearchItem {
  type: string;
  key: string;
  value: string;
  image?: string | null;
  description?: string;
  /** The school of a class or a session. */
  schoolId?: string;
}

/** What a search is narrowed to; an empty text leaves it open. */
export const NO_FILTERS = { gender: '', schoolId: '', sportId: '', leagueId: '', divisionId: '', teamId: '' };
export type SearchFilters = typeof NO_FILTERS;

const NULL_FILTERS = Object.fromEntries(Object.keys(NO_FILTERS).map(name => [name, null]));

type SearchRequest = (memberId: string, text: string, filters: SearchFilters) => object;

/** What each kind of search sends. The letter case of the keys is the server's. */
const SEARCH_REQUESTS = {
  all: (MemberId, text) => ({ MemberId, text, searchType: 0, ...NO_FILTERS }),
  member: (memberId, text, filters) => ({ memberId, text, searchType: 1, ...filters }),
  team: (memberId, text, filters) => ({ memberId, text, searchType: 2, ...filters, gender: null, teamId: null }),
  sport: (memberId, text) => ({ memberId, text, searchType: 3, ...NO_FILTERS }),
  network: (memberId, Text) => ({ memberId, Text, searchType: 5, ...NULL_FILTERS }),
  session: (memberId, text) => ({ memberId, text, searchType: 7, ...NO_FILTERS }),
} satisfies Record<string, SearchRequest>;
export type SearchKind = keyof typeof SEARCH_REQUESTS;

/** Asks for a page, counted from 1. */
export const quickSearch = endpoint(
  (kind: SearchKind, memberId: string, text: string, filters: SearchFilters, pageNdx: number) => {
    const request = (SEARCH_REQUESTS[kind] as SearchRequest)(memberId, text, filters);
    return post<QuickSearchItem[] | null>('/v3/search/quicksearch', { ...request, pageNdx, pageSize: PAGE_SIZE });
  },
);

/** A choice of a filter; an empty value stands for all of them. */
export interface SearchFilterOption {
  text: string;
  value: string;
}

/** What the server offers for a level of the filter, within the `id` that was chosen one level higher. */
export const getFilter = endpoint((type: number, id: string) =>
  post<SearchFilterOption[] | null>('/v3/search/getfilter', { id, type }),
);

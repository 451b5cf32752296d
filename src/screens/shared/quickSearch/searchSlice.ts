import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, type Operation, query, type SliceState } from '@/core/store/slice';
import { choose } from '@/ui/components/picker/cascade';
import {
  getFilter,
  NO_FILTERS,
  PAGE_SIZE,
  type QuickSearchItem,
  quickSearch,
  type SearchFilterOption,
  type SearchFilters,
  type SearchKind,
} from './service';

export interface SearchQuery {
  text: string;
  filters: SearchFilters;
}

export interface SearchState extends SliceState {
  /** The current search, which also loads the next pages. Null if there is no search. */
  searchQuery: SearchQuery | null;
  found: QuickSearchItem[];
  /** The number of the last page that has loaded. */
  page: number;
  hasMore: boolean;
  filters: SearchFilters;
  /** The choices of each filter that has loaded. */
  filterItems: Partial<Record<keyof SearchFilters, SearchFilterOption[]>>;
}

const NOTHING = { searchQuery: null, found: [], page: 0, hasMore: false };
const INITIAL_STATE: SearchState = { ...emptySlice(), ...NOTHING, filters: NO_FILTERS, filterItems: {} };

/** The choices of each of these filters depend on the filter before it. */
const CASCADE = (['schoolId', 'sportId', 'leagueId', 'divisionId', 'teamId'] as const).map(field => ({
  choice: field,
  list: field,
}));

const level = (field: keyof SearchFilters, type: number) => {
  const above = CASCADE[CASCADE.findIndex(({ choice }) => choice === field) - 1]?.choice;
  return query((id: string, ...callbacks) => getFilter(type, id, ...callbacks), {
    args: (id: string) => ({ id }),
    done: (state: SearchState, { data, start }) => {
      if (above && state.filters[above] !== start.id) return state;
      return { ...state, filterItems: { ...state.filterItems, [field]: Array.isArray(data) ? data : [] } };
    },
  });
};

/** For searches with filters. Each operation loads the choices of one filter. */
export const filterOperations = {
  filterSchool: level('schoolId', 5),
  filterSport: level('sportId', 4),
  filterLeague: level('leagueId', 3),
  filterDivision: level('divisionId', 2),
  filterTeam: level('teamId', 1),
};

interface Names {
  /** The last part of the search's action types. The default is `kind`. */
  verb?: string;
  key?: string;
}

export function searchSlice<More extends Record<string, Operation<any, any, any, any>>>(
  kind: SearchKind,
  more: More,
  { verb = kind, key = `screens.discover.${kind}` }: Names = {},
) {
  const search = query(
    (memberId: string, { text, filters }: SearchQuery, page: number, ...callbacks) =>
      quickSearch(kind, memberId, text, filters, page, ...callbacks),
    {
      types: `${key}.${verb}`,
      args: (_memberId: string, searchQuery: SearchQuery, page: number) => ({ searchQuery, page }),
      started: (state: SearchState, { searchQuery, page }) =>
        page === 1 ? { ...state, ...NOTHING, searchQuery } : state,
      done: (state: SearchState, { data, start: { searchQuery, page } }) => {
        if (state.searchQuery !== searchQuery) return state; // the user has emptied the list since
        const items = Array.isArray(data) ? data : [];
        return { ...state, found: [...state.found, ...items], page, hasMore: items.length === PAGE_SIZE };
      },
    },
  );
  return defineSlice(
    key,
    INITIAL_STATE,
    { ...more, loadScreenView: commonView(), search },
    {
      [`${key}.clearResult`]: state => ({ ...state, ...NOTHING }),
      [`${key}.setFilter`]: (state, { field, value }) => {
        const { choices, lists } = choose(CASCADE, state.filters, field, value);
        return { ...state, filters: choices, filterItems: { ...state.filterItems, ...lists } };
      },
    },
  );
}

import type { Column } from '@/ui/components/lists/TableColumn';
import type { Choice } from '../service';

/** What a leaders list is filtered by; "" stands for all. */
export interface LeadersFilter {
  seasonFrom: string;
  seasonTo: string;
  sportId: string;
  leagueId: string;
  divisionId: string;
}

/** A request for a leaders list; which names the school and the sort have depends on the kind of list. */
export interface LeadersSearchVo extends LeadersFilter {
  pageIndex: number;
  pageSize: number;
  isReverseSort: boolean;
  schoolId?: string;
  networkId?: string;
  sortExpression?: string;
  sortKey?: string;
}

export interface LeadersViewModel {
  /** The complete list is shown, not the cards of the best. */
  isCompleteness?: boolean;
  /** Null until it is loaded for the current filter. */
  completenessData?: any;
  /** The search that filled the list shown. */
  curSearchVo?: LeadersSearchVo;
  leagueList?: Choice[] | null;
  divisionList?: Choice[] | null;
  isFilterOpen?: boolean;
  filter: LeadersFilter;
  /** The filter that the server chose; the funnel is coloured while the member's differs. */
  originalFilter: LeadersFilter;
  [field: string]: any;
}

/** One of the best: a member or a team. */
export interface Leader {
  id: string;
  name: string;
  picture?: string;
  value: string;
}

export interface LeadersCard {
  title: string;
  /** Sorts the complete list that the card opens. */
  sort?: string;
  leaders: Leader[];
}

export interface CompleteTable {
  name: Column;
  /** Set where the names open team pages. */
  teamIds?: string[];
  statistics: Column[];
}

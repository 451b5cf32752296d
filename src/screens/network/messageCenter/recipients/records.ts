/** An option of a filter. The ID "all" means that the filter is off. */
export interface FilterOption {
  id: string | number;
  name: string;
  /** The refines that a sport or a league supports: "1" for yes. */
  extraInfoDic?: Record<string, string>;
}

export interface FilterDropdown {
  labelText?: string;
  options?: FilterOption[] | null;
  selectedIndex?: number;
  selectedValue?: string | number;
  showMe?: boolean;
  /** The number of the refine that this dropdown belongs to. */
  refineVal?: number | string;
}

/** A refine is a filter that the user can add to the others. */
export interface RefineEntry {
  id: number | string;
  name: string;
}

/** The server's description of a tab: its dropdowns, some of them in `leftPartVo`, and the refines that it offers. */
export interface TabVm {
  leftPartVo?: Record<string, FilterDropdown>;
  refineMap?: RefineEntry[] | null;
  gameDateLabelText?: string;
  gameDateLabelToText?: string;
  showMe?: boolean;
  fitnessName?: string;
  reservationName?: string;
  [dropdown: `${string}Drop${string}`]: FilterDropdown | undefined;
}

export interface RecipientItem {
  desc: string;
  type: number;
  idOrSql: string;
  count: number;
  email: string;
  cellPhone: string;
}

export interface TeamSearchItem {
  teamId: string;
  teamName: string;
  logo?: string;
  sportName: string;
  leagueName: string;
  divisionName: string;
  captainName: string;
  acceptPayment?: boolean;
  paid?: boolean;
  memberCount: number;
}

export interface MemberSearchItem {
  memberId: string;
  firstName: string;
  lastName: string;
  gender: string;
  email: string;
  phone: string;
  photo?: string;
  isUseAvatar?: boolean;
  avatarName?: string;
  avatarBackgroundColor?: string | null;
}

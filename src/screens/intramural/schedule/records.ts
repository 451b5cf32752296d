import type { ScheduleDay } from '../../shared/schoolHome/schedule/records';
import type { Choice } from '../service';

export const ViewMode = { Day: 0, Week: 1, Month: 2, DateRange: 3 } as const;

/** The filter of the schedule. The server gets all of it, including the fields that only the display needs. */
export interface SearchGameFilter {
  text: string;
  schoolId: string;
  viewMode: number;
  sportId: string;
  leagueId: string;
  divisionId: string;
  facilityId: string;
  surfaceId: string;
  officialId: string;
  startDate: string;
  selectedDate: string;
  showStartCalendar: boolean;
  showCalendar: boolean;
  /** A day of the month that the calendars show. */
  currentDate: string;
  isShowFilterModal: boolean;
  /** 0 published games only, 1 unpublished ones, 2 all. */
  publishedGames: number;
  /** 0 all games, 1 those with results, 2 those without, 3 those with a forfeit or default. */
  completeGames: number;
  pageSize: number;
  pageIndex: number;
}

export interface ScheduleViewModel {
  scheduledGames?: ScheduleDay[] | null;
  calendarIndicators?: string[] | null;
  sportsList?: Choice[] | null;
  leagueList?: Choice[] | null;
  divisionList?: Choice[] | null;
  facilitiesList?: Choice[] | null;
  surfacesList?: Choice[] | null;
  officialsList?: Choice[] | null;
  isSchoolAdmin?: boolean;
  hideRefFunctionality?: boolean;
  hideRefFromMember?: boolean;
  /** The filter as the controls show it now. */
  filter: SearchGameFilter;
  /** The search that filled the list. Further pages repeat it. */
  search: SearchGameFilter;
}

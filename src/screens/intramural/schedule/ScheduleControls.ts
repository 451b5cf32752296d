import dayjs from 'dayjs';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { isoDay, Today } from '@/core/utils/dates';
import { changeFilter, chooseInFilter, type IntramuralStore, intramuralDefault } from '../actions';
import { allPages, inViewMode, nextPage } from './filter';
import { type SearchGameFilter, ViewMode } from './records';

const { actions } = intramuralDefault;

/** The user's actions in the schedule. Most of them change the filter, and some also start a search. */
export class ScheduleControls {
  constructor(private readonly pageStore: IntramuralStore) {}

  /** The page uses these controls only after the schedule has loaded. */
  private get viewModel() {
    return this.pageStore.state.viewModels.schedule!;
  }

  readonly change = (change: Partial<SearchGameFilter>) => {
    this.pageStore.dispatch(changeFilter(change));
  };

  readonly search = (change: Partial<SearchGameFilter>) => {
    this.change({ ...change, pageIndex: 1 });
    this.pageStore.dispatch(actions.searchScheduledGameAsync(this.viewModel.filter, false));
  };

  private get newestSearch() {
    return this.pageStore.state.executedActions[intramuralDefault.types.searchScheduledGame];
  }

  private readonly today = new Today();
  /**
   * Repeats the last search with all pages that are loaded. Before the first search, this loads the tab again: the
   * server then chooses the day, because the device may have another date.
   */
  readonly repeat = () => {
    const { viewMode, selectedDate, schoolId } = this.viewModel.filter;
    const day = this.today.rollOver(selectedDate);
    const { newestSearch } = this;
    if (!newestSearch) {
      if (day !== selectedDate) this.change({ selectedDate: day });
      return this.pageStore.dispatch(actions.loadScreenViewAsync(schoolId, ENTITY_TYPE.INTRAMURAL, 'schedule'));
    }
    if (viewMode !== ViewMode.DateRange && day !== selectedDate) return this.selectDate(day);
    this.pageStore.dispatch(actions.searchScheduledGameAsync(allPages(newestSearch.searchGameFilter), false));
  };

  /** Loads the next page of the search that filled the list, unless a search is running. */
  readonly loadMore = () => {
    const page = nextPage(this.viewModel);
    if (page && !this.newestSearch?.isExecuting) this.pageStore.dispatch(actions.searchScheduledGameAsync(page, true));
  };

  readonly setViewMode = (viewMode: number) => this.search(inViewMode(this.viewModel.filter, viewMode));

  readonly toggleCalendar = () =>
    this.change({ showCalendar: !this.viewModel.filter.showCalendar, showStartCalendar: false });

  readonly toggleStartCalendar = () =>
    this.change({ showStartCalendar: !this.viewModel.filter.showStartCalendar, showCalendar: false });

  readonly selectDate = (date: string) => this.search({ selectedDate: isoDay(date), showCalendar: false });

  readonly selectStartDate = (date: string) => this.search({ startDate: isoDay(date), showStartCalendar: false });

  readonly showMonth = (date: string) => {
    this.change({ currentDate: dayjs(date).format() });
    this.pageStore.dispatch(actions.loadCalendarIndicatorAsync(this.viewModel.filter));
  };

  readonly openFilter = () => this.change({ isShowFilterModal: true });
  /** The choices in the dialog stay, and are used by the next search. */
  readonly closeFilter = () => this.change({ isShowFilterModal: false });
  readonly submitFilter = () => this.search({ isShowFilterModal: false });

  readonly choose = (field: keyof SearchGameFilter, value: string) => {
    const { filter } = this.viewModel;
    const isNew = value !== '' && value !== filter[field];
    this.pageStore.dispatch(chooseInFilter('schedule', field, value));
    if (!isNew) return;
    if (field === 'sportId' && filter.schoolId) {
      this.pageStore.dispatch(actions.getLeadersLeagueListAsync('schedule', filter.schoolId, value));
    }
    if (field === 'leagueId') this.pageStore.dispatch(actions.getLeadersDivisionListAsync('schedule', value));
    if (field === 'facilityId') this.pageStore.dispatch(actions.getSurfacesListAsync(value));
  };
}

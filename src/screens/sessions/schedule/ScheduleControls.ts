import type { PageStore } from '@/core/store/pageStore';
import type { Slice } from '@/core/store/slice';
import { Today } from '@/core/utils/dates';
import type { SessionsHomeSlice, SessionsHomeState } from '../home/actions';
import type { SessionArea, SessionSearchFilter } from '../records';
import { rangeAround, SearchBy, weeksFrom } from './filter';

/** The actions of the controls above a schedule. They change the filter, and some of them start a search. */
export class ScheduleControls {
  constructor(
    private readonly pageStore: PageStore<Slice<SessionsHomeState>>,
    private readonly slice: Pick<SessionsHomeSlice, 'actions' | 'changeFilter'>,
    private readonly area: SessionArea,
  ) {}

  private get filter(): SessionSearchFilter {
    return this.pageStore.state.viewModels.schedule.filter;
  }

  private change = (change: Partial<SessionSearchFilter>) => {
    this.pageStore.dispatch(this.slice.changeFilter(change));
  };
  readonly search = (change: Partial<SessionSearchFilter> = {}) => {
    this.change(change);
    this.pageStore.dispatch(this.slice.actions.searchScheduledSessionsAsync(this.filter));
  };

  private readonly today = new Today();
  /** Repeats the last search. If a new day has begun, searches for it, unless the user has chosen another one. */
  readonly refetch = () => {
    const { chooseDateType, currentDay } = this.filter;
    const day = this.today.rollOver(currentDay);
    if (chooseDateType === SearchBy.Day && day !== currentDay) this.selectDay(day);
    else this.search();
  };

  private markMonth = (day: string) => {
    const { schoolId, classId } = this.filter;
    this.pageStore.dispatch(this.slice.actions.loadCalendarIndicatorByMonthAsync(schoolId, day, classId));
  };
  /** Requests the days with sessions if the schedule came without any. Some servers send them only on request. */
  readonly markFirstMonth = () => {
    const { schedule } = this.pageStore.state.viewModels;
    if (schedule?.markedDays.length === 0) this.pageStore.refetch(() => this.markMonth(schedule.filter.currentDay));
  };

  readonly setDateType = (chooseDateType: number) => {
    const { currentDay } = this.filter;
    const aroundDay = { startDate: weeksFrom(currentDay, -1), endDate: weeksFrom(currentDay, 1) };
    this.search({ chooseDateType, ...(chooseDateType === SearchBy.Day && aroundDay) });
  };

  readonly setClass = (classId: SessionSearchFilter['classId']) => {
    const { chooseDateType, currentDay, startMonth, endMonth } = this.filter;
    if (classId === this.filter.classId) return;
    this.search({ classId });
    // The marked days belonged to the former class.
    const months = chooseDateType === SearchBy.Day ? [currentDay] : [startMonth, endMonth];
    for (const [index, day] of months.entries()) {
      if (months.findIndex(other => other.slice(0, 7) === day.slice(0, 7)) === index) this.markMonth(day);
    }
    if (chooseDateType === SearchBy.Day && this.shownMonday) this.markWeek(this.shownMonday);
  };

  readonly selectDay = (day: string) =>
    this.search({ currentDay: day, startDate: day, endDate: day, horizontalMonth: day, showHorizontalCalendar: false });
  readonly selectStartDate = (startDate: string) => this.search({ startDate, showStartCalendar: false });
  readonly selectEndDate = (endDate: string) => this.search({ endDate, showEndCalendar: false });

  /** The first day of the visible week. It may be in another month than the chosen day. */
  private shownMonday?: string;
  private markWeek(monday: string) {
    const { schoolId, classId } = this.filter;
    this.pageStore.dispatch(this.slice.actions.loadCalendarIndicatorByWeekAsync(schoolId, monday, classId));
  }
  readonly showWeek = (monday: string, sunday: string) => {
    this.shownMonday = monday;
    if (this.area === 'reservation') this.change(rangeAround(monday, sunday, this.filter.currentDay));
    this.markWeek(monday);
  };
  readonly showMonth = (horizontalMonth: string) => {
    this.change({ horizontalMonth });
    this.markMonth(horizontalMonth);
  };
  readonly showStartMonth = (startMonth: string) => {
    this.change({ startMonth });
    this.markMonth(startMonth);
  };
  readonly showEndMonth = (endMonth: string) => {
    this.change({ endMonth });
    this.markMonth(endMonth);
  };

  readonly openMonth = () => {
    this.change({ showHorizontalCalendar: true });
    this.showMonth(this.filter.currentDay);
  };
  readonly openStartCalendar = () => {
    this.change({ showStartCalendar: true });
    this.showStartMonth(this.filter.startDate);
  };
  readonly openEndCalendar = () => {
    this.change({ showEndCalendar: true });
    this.showEndMonth(this.filter.endDate);
  };
  readonly closeCalendars = () =>
    this.change({ showStartCalendar: false, showEndCalendar: false, showHorizontalCalendar: false });
}

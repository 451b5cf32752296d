import {
  chooseInFilter,
  type IntramuralStore,
  intramuralDefault,
  openLeadersFilter,
  switchLeadersTopsCompletenessView,
} from '../actions';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersFilter, LeadersSearchVo } from './records';
import { completeListSearch, nextSearch, sortedSearch, submittedSearch } from './search';

const { actions } = intramuralDefault;

/** The user's actions in one of the three lists of leaders. */
export class LeadersControls {
  constructor(
    private readonly pageStore: IntramuralStore,
    private readonly tab: LeadersTab,
  ) {}

  /** The page uses these controls only after the list has loaded. */
  private get viewModel() {
    return this.pageStore.state.viewModels[this.tab]!;
  }
  private get schoolId(): string {
    return this.pageStore.state.network.id ?? '';
  }

  private load(search: LeadersSearchVo, list: 'complete' | 'tops', needClear = false) {
    const start = actions[`${LEADERS[this.tab].load}Async`];
    this.pageStore.dispatch(start(this.schoolId, search, list === 'complete', needClear));
  }

  /**
   * Loads the cards or the complete list, whichever is visible. The reply deletes the other one, because it is out of
   * date.
   */
  private loadAnew(search: LeadersSearchVo) {
    this.load(search, this.viewModel.isCompleteness ? 'complete' : 'tops', true);
  }

  /**
   * Shows the cards or the complete list without loading them again. `markChanged` makes a running background load out
   * of date, because its reply would show the other one.
   */
  private show(isCompleteness: boolean) {
    this.pageStore.autoRefetch.markChanged();
    this.pageStore.dispatch(switchLeadersTopsCompletenessView(this.tab, isCompleteness));
  }

  readonly refresh = () => this.loadAnew(nextSearch(this.tab, this.viewModel, this.schoolId));

  /** Repeats the last search, without filter choices that the user hasn't submitted. */
  readonly repeat = () => {
    const { curSearchVo, originalFilter: filter } = this.viewModel;
    this.loadAnew(curSearchVo ?? nextSearch(this.tab, { ...this.viewModel, filter }, this.schoolId));
  };

  readonly openFilter = () => this.pageStore.dispatch(openLeadersFilter(this.tab, true));
  readonly closeFilter = () => this.pageStore.dispatch(openLeadersFilter(this.tab, false));

  readonly submitFilter = () => {
    this.loadAnew(submittedSearch(this.tab, this.viewModel, this.schoolId));
    if (LEADERS[this.tab].closesAtOnce) this.closeFilter();
  };

  readonly choose = (field: keyof LeadersFilter, value: string) => {
    const isNew = value !== '' && value !== this.viewModel.filter[field];
    this.pageStore.dispatch(chooseInFilter(this.tab, field, value));
    if (!isNew) return;
    if (field === 'sportId') this.pageStore.dispatch(actions.getLeadersLeagueListAsync(this.tab, this.schoolId, value));
    if (field === 'leagueId') this.pageStore.dispatch(actions.getLeadersDivisionListAsync(this.tab, value));
  };

  readonly showCompleteList = (sort?: string) => {
    const search = completeListSearch(this.tab, this.viewModel, this.schoolId, sort);
    if (search) this.load(search, 'complete');
    else this.show(true);
  };

  readonly sortCompleteList = (sort: string) =>
    this.load(sortedSearch(this.tab, this.viewModel, this.schoolId, sort), 'complete');

  readonly showTops = () => {
    const { curSearchVo, [LEADERS[this.tab].topsField]: tops } = this.viewModel;
    if (tops || !curSearchVo) this.show(false);
    else this.load(curSearchVo, 'tops');
  };
}

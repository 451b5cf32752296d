import { type EndAction, emptySlice, type SliceState } from '@/core/store/slice';
import { emptyIfNull } from '@/core/utils';
import type { StickySection } from './sections';

/** A tab of a home by its name; a sub-view of it follows an at sign, as in "leaders@teams". */
export type TabKey = string;

/** The reply of a home's tab: its view model, and beside it what every home shows around its tabs. */
export interface TabReply<ViewModel = any> {
  view: TabKey;
  viewModel: ViewModel;
  showSwitchNetwork?: boolean;
  defaultBannerUrl?: string;
  isMadnessEnabled?: boolean;
}

/** What every tabbed home keeps: a view model for each tab, fetched when the tab is first shown. */
export interface TabsState extends SliceState {
  selectedTab: TabKey;
  viewModels: Record<TabKey, any>;
  /** The pinned headers of each tab's list. */
  sectionsForViews: Record<TabKey, StickySection[]>;
  showSwitchNetwork: boolean;
  defaultBannerUrl: string;
  isMadnessEnabled: boolean;
}

export const emptyTabs = (selectedTab: TabKey): TabsState => ({
  ...emptySlice(),
  selectedTab,
  viewModels: {},
  sectionsForViews: {},
  showSwitchNetwork: false,
  defaultBannerUrl: '',
  isMadnessEnabled: false,
});

/**
 * Files a reply under the tab that asked for it. It selects nothing: a tab is selected when it is chosen, so a late
 * reply never takes the visitor away from where they went since. The view model of a `listTab` is a list itself.
 */
export const fileTabView = <State extends TabsState>(
  state: State,
  { start, data }: EndAction<TabReply>,
  listTab?: TabKey,
): State => ({
  ...state,
  viewModels: {
    ...state.viewModels,
    [start.target!]: start.target === listTab ? emptyIfNull(data.viewModel) : data.viewModel,
  },
  showSwitchNetwork: !!data.showSwitchNetwork,
  defaultBannerUrl: data.defaultBannerUrl ?? '',
  isMadnessEnabled: !!data.isMadnessEnabled,
});

/** Changes what one tab shows; nothing happens while the tab has no view model. */
export function changeTabView<State extends TabsState, ViewModel = any>(
  state: State,
  tab: TabKey,
  change: (viewModel: ViewModel) => ViewModel,
): State {
  const viewModel = state.viewModels[tab];
  return viewModel ? { ...state, viewModels: { ...state.viewModels, [tab]: change(viewModel) } } : state;
}

/** The plain actions that every tabbed home takes, by the prefix of its action types. */
export const tabActions = (prefix: string) => ({
  switchTab: (selectedTab: TabKey) => ({ type: `${prefix}.switchTab`, selectedTab }),
  handleSectionLayoutUpdated: (tab: TabKey, sections: StickySection[]) => ({
    type: `${prefix}.handleSectionLayoutUpdated`,
    tab,
    sections,
  }),
});

/** What these actions change: the home's part of its handlers table. */
export const tabHandlers = <State extends TabsState>(
  prefix: string,
): Record<string, (state: State, action: any) => State> => ({
  [`${prefix}.switchTab`]: (state, { selectedTab }) => ({ ...state, selectedTab, error: null }),
  [`${prefix}.handleSectionLayoutUpdated`]: (state, { tab, sections }) => ({
    ...state,
    sectionsForViews: { ...state.sectionsForViews, [tab]: sections },
  }),
});

/** A tab's key as part of an address, where its at sign stays as it is. */
export const tabPath = (tab: TabKey) => encodeURIComponent(tab).replace('%40', '@');

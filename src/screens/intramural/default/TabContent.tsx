import { View } from 'react-native';
import { PlaceHolder } from '@/ads/FloatingVideo';
import { recordKey } from '@/core/store/slice';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { NewFacilitiesView } from '../facilities/NewFacilitiesView';
import { isLeadersTab } from '../leaders/kinds';
import { LeadersFilterDialog } from '../leaders/LeadersFilterDialog';
import { LeadersView } from '../leaders/LeadersView';
import { IntramuralScheduleView } from '../schedule/IntramuralScheduleView';
import { IntramuralView } from '../sports/IntramuralView';
import { type IntramuralState, intramuralDefault } from './actions';
import type { Controls } from './controls';

const { types } = intramuralDefault;

interface TabContentProps {
  state: IntramuralState;
  controls: Controls;
  /** Loads the selected tab again after its first load has failed. */
  onRetry: () => void;
}

/** What stands under the tab bar. */
export function TabContent({ state, controls, onRetry }: TabContentProps) {
  const { selectedTab: tab, viewModels, executedActions } = state;
  const viewModel = viewModels[tab];
  if (!viewModel) {
    const load = executedActions[recordKey({ type: types.loadScreenView, about: tab })];
    if (!load?.error || load.isExecuting) return null;
    // The content is taller than the screen: in its middle a small phone would not show the button.
    return (
      <View>
        <LoadFailure error={load.error} onRetry={onRetry} />
      </View>
    );
  }
  if (tab === 'schedule') {
    const search = executedActions[types.searchScheduledGame];
    return (
      <IntramuralScheduleView
        viewModel={viewModel}
        controls={controls.schedule}
        loadingMore={search?.isAppendGames ? search : undefined}
      />
    );
  }
  return (
    <>
      {tab === 'sports' && <IntramuralView viewModel={viewModel} onSectionLayoutUpdated={controls.sports.pinHeaders} />}
      {tab === 'facilities' && (
        <NewFacilitiesView
          viewModel={viewModel}
          networkId={state.network.id}
          controls={controls.facilities}
          isSettingStatus={(ownerId, ownerType) =>
            !!executedActions[recordKey({ type: types.updateRainOutStatus, about: `${ownerType}-${ownerId}` })]
              ?.isExecuting
          }
        />
      )}
      {isLeadersTab(tab) && (
        <>
          <LeadersView tab={tab} viewModel={viewModel} controls={controls[tab]} />
          <LeadersFilterDialog tab={tab} viewModel={viewModel} controls={controls[tab]} />
        </>
      )}
      {/* The last row can be scrolled out from under a floating button. */}
      <View style={{ height: 80 }} />
      <PlaceHolder />
    </>
  );
}

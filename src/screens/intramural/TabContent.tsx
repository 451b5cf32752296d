import { View } from 'react-native';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { recordKey } from '@/core/store/slice';
import { TabFailure } from '@/ui/components/frame/TabFailure';
import { type IntramuralState, intramuralDefault } from './actions';
import type { Controls } from './controls';
import { NewFacilitiesView } from './facilities/NewFacilitiesView';
import { isLeadersTab } from './leaders/kinds';
import { LeadersFilterDialog } from './leaders/LeadersFilterDialog';
import { LeadersView } from './leaders/LeadersView';
import { IntramuralScheduleView } from './schedule/IntramuralScheduleView';
import { IntramuralView } from './sports/IntramuralView';

const { types } = intramuralDefault;

interface TabContentProps {
  state: IntramuralState;
  controls: Controls;
  /** Loads the selected tab again after its first load has failed. */
  onRetry: () => void;
}

/** The content of the selected tab. */
export function TabContent({ state, controls, onRetry }: TabContentProps) {
  const { selectedTab: tab, viewModels, executedActions } = state;
  const { sports, schedule, facilities } = viewModels;
  const leaders = isLeadersTab(tab) && viewModels[tab];
  if (tab === 'sports' && sports) {
    return (
      <>
        <IntramuralView viewModel={sports} onSectionLayoutUpdated={controls.sports.pinHeaders} />
        <RoomBelow />
      </>
    );
  }
  if (tab === 'schedule' && schedule) {
    const search = executedActions[types.searchScheduledGame];
    return <IntramuralScheduleView viewModel={schedule} controls={controls.schedule} search={search} />;
  }
  if (tab === 'facilities' && facilities) {
    return (
      <>
        <NewFacilitiesView
          viewModel={facilities}
          networkId={state.network.id}
          controls={controls.facilities}
          isSettingStatus={(ownerId, ownerType) =>
            !!executedActions[recordKey({ type: types.updateRainOutStatus, target: `${ownerType}-${ownerId}` })]
              ?.isExecuting
          }
        />
        <RoomBelow />
      </>
    );
  }
  if (leaders) {
    return (
      <>
        <LeadersView tab={tab} viewModel={leaders} controls={controls[tab]} />
        <LeadersFilterDialog tab={tab} viewModel={leaders} controls={controls[tab]} />
        <RoomBelow />
      </>
    );
  }
  const load = executedActions[recordKey({ type: types.loadScreenView, target: tab })];
  return <TabFailure load={load} onRetry={onRetry} />;
}

/** Room to scroll the last row out from under a floating button or video. */
const RoomBelow = () => (
  <>
    <View style={{ height: 80 }} />
    <PlaceHolder />
  </>
);

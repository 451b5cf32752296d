import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { FloatingButton } from '@/ui/components/inputs/FloatingButton';
import type { IntramuralState } from './actions';
import type { Controls } from './controls';
import { isLeadersTab } from './leaders/kinds';

/** The button that floats over some tabs: back from a complete list, or a new facility. */
export function TabFloatingButton({ state, controls }: { state: IntramuralState; controls: Controls }) {
  const { selectedTab, viewModels, network } = state;
  if (isLeadersTab(selectedTab) && viewModels[selectedTab]?.isCompleteness) {
    const { showTops } = controls[selectedTab];
    return <FloatingButton icon="chevron-back" label={t('components.frame.back')} onPress={showTops} />;
  }
  if (selectedTab === 'facilities' && viewModels.facilities?.isSchoolAdmin) {
    const addFacility = () =>
      NavigationService.navigateToPage(Routes.app.facility.editFacility, { networkId: network.id! });
    return <FloatingButton icon="add" label={t('screens.facility.editFacility.addFacility')} onPress={addFacility} />;
  }
  return null;
}

import { chooseNetwork, DisplayViewType } from '../shownSchool';
import { StoreManager } from '../store/StoreManager';
import { NavigationService } from './NavigationService';
import { Routes } from './Routes';

/** Opens the school that the member has chosen. All other pages that show the member's school show it, too. */
export function openSchool(networkId: string): void {
  StoreManager.getStore().dispatch(chooseNetwork(networkId));
  // Without `displayViewType`, a premium app would open its own school instead.
  const displayViewType = DisplayViewType.Unknown;
  NavigationService.resetToMainTab(Routes.app.main.network.self, { networkId, displayViewType });
}

import { chooseNetwork, DisplayViewType } from '../shownSchool';
import { StoreManager } from '../store/StoreManager';
import { NavigationService } from './NavigationService';
import { Routes } from './Routes';

/** Opens the school that the member has chosen, here and wherever else the member's school is shown. */
export function openSchool(networkId: string): void {
  StoreManager.getStore().dispatch(chooseNetwork(networkId));
  // The home is named too: a school's own app would show its own school otherwise.
  const displayViewType = DisplayViewType.Unknown;
  NavigationService.resetToMainTab(Routes.app.main.network.self, { networkId, displayViewType });
}

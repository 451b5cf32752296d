import { NavigationService } from './NavigationService';
import { Routes } from './Routes';

/** Opens the list from which the member chooses the school that the app shows. */
export const openMySchools = () => NavigationService.navigateToPage(Routes.app.main.network.myNetworks);

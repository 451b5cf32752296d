import { openExternal } from '@/platform/openExternal';
import { NavigationService } from './NavigationService';
import { Routes } from './Routes';

interface LinkedPage {
  title?: string | null;
  url?: string | null;
  openInBrowser?: boolean;
}

/** Opens a page that a school links to, in the device's browser or inside the app. */
export function openLinkedPage({ title = null, url = null, openInBrowser }: LinkedPage): void {
  if (openInBrowser) openExternal(url);
  else NavigationService.navigateToPage(Routes.app.main.network.widgets.weblinkModule, { title, url });
}

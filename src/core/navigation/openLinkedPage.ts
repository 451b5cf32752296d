import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { showAlert } from '../prompts';
import { NavigationService } from './NavigationService';
import { Routes } from './Routes';

const TEXTS = 'components.general.autoHeightWebView';

interface LinkedPage {
  title?: string | null;
  url?: string | null;
  openInBrowser?: boolean;
}

/** Schools may enter an address without `https://`. This adds it if the text begins with a host name. */
const withScheme = (url: string) => url.trim().replace(/^(?=[^\s/:@%]+\.[^\s/:@%]+([/:]|$))/, 'https://');

/** Opens a page that a school links to, in the device's browser or inside the app. */
export function openLinkedPage({ title = null, url: entered, openInBrowser }: LinkedPage): void {
  const url = entered ? withScheme(entered) : null;
  if (openInBrowser) openExternal(url);
  else NavigationService.navigateToPage(Routes.app.main.network.widgets.weblinkModule, { title, url });
}

/**
 * Opens an address that the server has sent. Browsers only open a new window shortly after a tap. If the reply took too
 * long, the browser blocks the window, and the app asks the user to tap again.
 */
export async function openDespitePopupBlocker(url: string): Promise<void> {
  if (await openExternal(url, true)) return;
  const open = { text: t(`${TEXTS}.OpenInBrowser`), onPress: () => void openExternal(url) };
  showAlert('', t(`${TEXTS}.OneMoreTap`), [open], true);
}

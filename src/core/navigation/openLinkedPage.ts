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

/** The school's office may have typed an address without its beginning. What begins with no host is none. */
const withScheme = (url: string) => url.trim().replace(/^(?=[^\s/:@%]+\.[^\s/:@%]+([/:]|$))/, 'https://');

/** Opens a page that a school links to, in the device's browser or inside the app. */
export function openLinkedPage({ title = null, url: entered, openInBrowser }: LinkedPage): void {
  const url = entered ? withScheme(entered) : null;
  if (openInBrowser) openExternal(url);
  else NavigationService.navigateToPage(Routes.app.main.network.widgets.weblinkModule, { title, url });
}

/** Opens a page whose address has come from the server; where the browser wants another tap by then, asks for it. */
export async function openDespitePopupBlocker(url: string): Promise<void> {
  if (await openExternal(url, true)) return;
  const open = { text: t(`${TEXTS}.OpenInBrowser`), onPress: () => void openExternal(url) };
  showAlert('', t(`${TEXTS}.OneMoreTap`), [open], true);
}

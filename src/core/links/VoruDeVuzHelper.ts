import { Platform } from 'react-native';
import { t } from '@/i18n';
import { links } from '@/platform/links';
import { AppConfig, updateAppConfig } from '../AppConfig';
import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { showAlert } from '../prompts';
import { isLoggedIn } from '../session/isLoggedIn';
import { SessionValues } from '../session/SessionValues';
import { type CallUp, readCallUp } from './callUp';

const waiting: CallUp[] = [];
let isReleased = false;
let stopListening: (() => void) | undefined;

/**
 * Opens the link's page. If that page is visible already, it gets the link as new data. Right after start-up
 * (`isShownReady` is false) the page may not be mounted yet, so it is opened in any case.
 */
function open({ route, signsIn, callUpParam, navParams }: CallUp, isShownReady: boolean): void {
  const params = { ...navParams, callUpParam };
  if (isShownReady && NavigationService.getCurrentScreenRouterName() === route) {
    NavigationService.refreshCurrentPageWithParam(params);
  } else if (signsIn) {
    NavigationService.navigateByAction(NavigationAction.RESET, route, params);
  } else {
    NavigationService.navigateToPage(route, params);
  }
}

/** Anybody can send a link that signs the user in to another account. So signed-in members are asked first. */
function openAfterConfirmation(callUp: CallUp, isShownReady: boolean): void {
  const { signsIn, callUpParam } = callUp;
  const userId = SessionValues.get('userId');
  if (signsIn && isLoggedIn(userId)) {
    const { email, memberId } = callUpParam;
    // The link is for the member who is already signed in, for example an activation link that was opened twice.
    if (memberId === userId) return;
    showAlert(t('links.signIn.title'), email ? t('links.signIn.named', { email }) : t('links.signIn.unnamed'), [
      { text: t('links.signIn.cancel'), style: 'cancel' },
      { text: t('links.signIn.confirm'), onPress: () => open(callUp, true) },
    ]);
  } else open(callUp, isShownReady);
}

function handleLink(url?: string | null): void {
  if (!url?.includes('voruDeVuz=')) return;
  const callUp = readCallUp(url);
  if (!callUp) return;
  if (isReleased) openAfterConfirmation(callUp, true);
  else waiting.push(callUp);
}

async function handleInitialLink(): Promise<void> {
  const url = await links.getInitial().catch(() => null);
  links.clearAddress();
  // While the app runs, iOS and browsers keep returning the link that has started it. Handle it only once.
  if (!url || (Platform.OS !== 'android' && url === AppConfig.INITIAL_URL)) return;
  updateAppConfig({ INITIAL_URL: url });
  handleLink(url);
}

/** Receives the links in e-mails and on web pages that open the app, and opens the page that handles each of them. */
export const VoruDeVuzHelper = {
  initialize(): void {
    stopListening = links.subscribe(handleLink);
    handleInitialLink();
  },

  uninitialize(): void {
    stopListening?.();
    stopListening = undefined;
    isReleased = false;
  },

  /** Call this when start-up has opened its first page. Earlier links open now, and later ones at once. */
  release(): void {
    isReleased = true;
    for (const callUp of waiting.splice(0)) openAfterConfirmation(callUp, false);
  },
};

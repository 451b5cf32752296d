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

/** The screen that is shown takes the link as new data, unless it has only just been asked for and isn't there yet. */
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

/** Anybody can prepare a link that signs in as themselves: whoever is signed in says whether they want to be replaced. */
function openOnceAgreed(callUp: CallUp, isShownReady: boolean): void {
  const { signsIn, callUpParam } = callUp;
  const userId = SessionValues.get('userId');
  if (signsIn && isLoggedIn(userId)) {
    const { email, memberId } = callUpParam;
    // Their own activation, opened once more: they are signed in already.
    if (memberId === userId) return;
    showAlert(t('links.signIn.title'), email ? t('links.signIn.named', { email }) : t('links.signIn.unnamed'), [
      { text: t('links.signIn.cancel'), style: 'cancel' },
      { text: t('links.signIn.confirm'), onPress: () => open(callUp, true) },
    ]);
  } else open(callUp, isShownReady);
}

function handleLink(url?: string | null): void {
  if (!url?.includes('voruDeVuz=')) return;
  links.clearQuery();
  const callUp = readCallUp(url);
  if (!callUp) return;
  if (isReleased) openOnceAgreed(callUp, true);
  else waiting.push(callUp);
}

async function handleInitialLink(): Promise<void> {
  const url = await links.getInitial().catch(() => null);
  // Others than Android name the link that has started the app for as long as it runs.
  if (!url || (Platform.OS !== 'android' && url === AppConfig.INITIAL_URL)) return;
  updateAppConfig({ INITIAL_URL: url });
  handleLink(url);
}

/** Takes the links from e-mails and web pages that open the app, and hands each to the screen that answers it. */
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

  /** Start-up has led to its first page: links that came before open now, later ones at once. */
  release(): void {
    isReleased = true;
    for (const callUp of waiting.splice(0)) openOnceAgreed(callUp, false);
  },
};

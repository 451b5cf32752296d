import { Platform } from 'react-native';
import { t } from '@/i18n';
import { links } from '@/platform/links';
import { AppConfig, updateAppConfig } from '../AppConfig';
import { NavigationAction, NavigationService } from '../navigation/NavigationService';
import { showAlert } from '../prompts';
import { isLoggedIn } from '../session/isLoggedIn';
import { SessionValues } from '../session/SessionValues';
import { StorageEngine } from '../storage/StorageEngine';
import { type CallUp, readCallUp } from './callUp';

/** The link that last started the app: Android brings it again, as from the recent apps. It may hold a sign-in token. */
const lastStart = StorageEngine('START_LINK', { secure: true });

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
  const { signsIn, callUpParam, isOld } = callUp;
  const userId = SessionValues.get('userId');
  if (signsIn && isLoggedIn(userId)) {
    const { email, memberId } = callUpParam;
    // Their own activation, or the link that signed them in, opened once more: they are signed in already.
    if (memberId === userId || isOld) return;
    showAlert(t('links.signIn.title'), email ? t('links.signIn.named', { email }) : t('links.signIn.unnamed'), [
      { text: t('links.signIn.cancel'), style: 'cancel' },
      { text: t('links.signIn.confirm'), onPress: () => open(callUp, true) },
    ]);
  } else open(callUp, isShownReady);
}

function handleLink(url?: string | null, isOld = false): void {
  if (!url?.includes('voruDeVuz=')) return;
  links.clearQuery();
  const callUp = readCallUp(url);
  // One that signs in may have failed without reception: it works again until somebody is signed in.
  if (!callUp || (isOld && !callUp.signsIn)) return;
  callUp.isOld = isOld;
  if (isReleased) openOnceAgreed(callUp, true);
  else waiting.push(callUp);
}

async function handleInitialLink(): Promise<void> {
  const url = await links.getInitial().catch(() => null);
  let last: unknown = AppConfig.INITIAL_URL;
  if (Platform.OS === 'android') {
    const replace = (kept: unknown) => {
      last = kept;
      return url ?? undefined;
    };
    await lastStart.update(replace).catch(() => {});
  }
  if (!url) return;
  updateAppConfig({ INITIAL_URL: url });
  handleLink(url, url === last);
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
  },

  /** Start-up has led to its first page: links that came before open now, later ones at once. */
  release(): void {
    isReleased = true;
    for (const callUp of waiting.splice(0)) openOnceAgreed(callUp, false);
  },
};

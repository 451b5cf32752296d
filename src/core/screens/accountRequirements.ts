import { Platform } from 'react-native';
import { t } from '@/i18n';
import { NavigationService } from '../navigation/NavigationService';
import { Routes } from '../navigation/Routes';
import { callHost, showAlert } from '../prompts';
import { SessionActions } from '../session/actions';
import { isLoggedIn } from '../session/isLoggedIn';
import { SessionValues } from '../session/SessionValues';
import { StoreManager } from '../store/StoreManager';

const DELAY = 200;
const { me } = Routes.app;
/** In milliseconds. */
const PAUSE_LENGTH = 3_600_000;
/** Before `until`, "Waivers" doesn't open by itself for this member. */
let pause: { userId?: string; until: number } = { until: 0 };

/**
 * Call this if the member has no waiver to sign. Some servers still demand a signature for a while after the last one,
 * and without this pause "Waivers" would open again on every page.
 */
export function pauseWaivers(): void {
  pause = { userId: SessionValues.get('userId'), until: Date.now() + PAUSE_LENGTH };
}

const areWaiversPaused = () => pause.userId === SessionValues.get('userId') && Date.now() < pause.until;

const open = (route: typeof me.completeInfo | typeof me.signWaiver | typeof me.signWaiverPrompt) => {
  setTimeout(() => NavigationService.navigateToPage(route), DELAY);
  return true;
};

interface AppVersion {
  latestVersion: string;
  downloadLink: string;
}

export interface AccountRequirements {
  isDeactivatedAccount?: boolean;
  needCompleteInfo?: boolean;
  needSignWaiver?: boolean;
  needShowSignWaiverPrompt?: boolean;
  latestApps?: { iosApp?: AppVersion; androidApp?: AppVersion } | null;
}

/**
 * Any reply may say that the member must do something first, such as signing a waiver. This opens the page for it,
 * unless that is the current page, or "Waivers" during its pause. Returns true if the screen's own handler must not
 * run.
 */
export function handleAccountRequirement(data: AccountRequirements | null | undefined, routeName: string): boolean {
  if (!data) return false;
  const isCurrentPage = (route: string) => routeName === route;

  if (data.isDeactivatedAccount && isLoggedIn(SessionValues.get('userId'))) {
    askToSignOut();
    return true;
  }
  if (data.needCompleteInfo) {
    if (!isCurrentPage(me.completeInfo)) return open(me.completeInfo);
  } else if (data.needSignWaiver) {
    if (!isCurrentPage(me.signWaiver) && !areWaiversPaused()) return open(me.signWaiver);
  } else if (data.needShowSignWaiverPrompt && !isCurrentPage(me.signWaiverPrompt) && !isCurrentPage(me.completeInfo)) {
    return open(me.signWaiverPrompt);
  }
  const { latestApps } = data;
  if (latestApps) setTimeout(() => checkForUpgrade(latestApps), DELAY);
  return false;
}

/** A deactivated member can only sign out. If the server refuses the sign-out, the alert opens again. */
function askToSignOut(): void {
  // Wait for the end of the call, because a refusal may end the session right after this callback.
  const askAgain = () => setTimeout(() => isLoggedIn(SessionValues.get('userId')) && askToSignOut(), 0);
  const signOut = () => StoreManager.getStore().dispatch(SessionActions.logoutAsync(askAgain));
  showAlert('', t('screens.base.deactivatedAccount'), [{ text: t('screens.base.ok'), onPress: signOut }]);
}

/** Only phones need this. A browser always loads the newest version. */
function checkForUpgrade({ iosApp, androidApp }: NonNullable<AccountRequirements['latestApps']>): void {
  const app = Platform.select({ ios: iosApp, android: androidApp });
  if (app) callHost('upgrade', host => host.checkIfNeedUpgrade(app.latestVersion, app.downloadLink));
}

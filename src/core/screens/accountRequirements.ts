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
 * What the server may ask of a member on any reply. The first demand that applies takes the place of the screen's own
 * handler; the screen that fulfils a demand is not sent to itself.
 */
export function handleAccountRequirement(data: AccountRequirements | null | undefined, routeName: string): boolean {
  if (!data) return false;
  const fulfils = (route: string) => routeName === route;

  if (data.isDeactivatedAccount && isLoggedIn(SessionValues.get('userId'))) {
    askToSignOut();
    return true;
  }
  if (data.needCompleteInfo) {
    if (!fulfils(me.completeInfo)) return open(me.completeInfo);
  } else if (data.needSignWaiver) {
    if (!fulfils(me.signWaiver)) return open(me.signWaiver);
  } else if (data.needShowSignWaiverPrompt && !fulfils(me.signWaiverPrompt) && !fulfils(me.completeInfo)) {
    return open(me.signWaiverPrompt);
  }
  const { latestApps } = data;
  if (latestApps) setTimeout(() => checkForUpgrade(latestApps), DELAY);
  return false;
}

/** A deactivated member can only sign out; refused, the alert stands again. */
function askToSignOut(): void {
  // A refusal may itself end the session, right after it is told.
  const askAgain = () => setTimeout(() => isLoggedIn(SessionValues.get('userId')) && askToSignOut(), 0);
  const signOut = () => StoreManager.getStore().dispatch(SessionActions.logoutAsync(askAgain));
  showAlert('', t('screens.base.deactivatedAccount'), [{ text: t('screens.base.ok'), onPress: signOut }]);
}

/** The browser loads the newest version by itself. */
function checkForUpgrade({ iosApp, androidApp }: NonNullable<AccountRequirements['latestApps']>): void {
  const app = Platform.select({ ios: iosApp, android: androidApp });
  if (app) callHost('upgrade', host => host.checkIfNeedUpgrade(app.latestVersion, app.downloadLink));
}

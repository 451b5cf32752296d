import type { PremiumAppInfo } from '@/ads/PremiumAppAlert';
import { t } from '@/i18n';

/** A school as the sign-in, the registration and the school search show it. */
export interface NetworkItem {
  id: string;
  name: string;
  logo?: string;
  ssoEnabled?: boolean;
  ssoUrl?: string;
  /** The school also accepts accounts that don't use its single sign-on. */
  isSsoAllowGuests?: boolean;
  domains?: string[] | null;
  premiumAppInfo?: PremiumAppInfo;
}

/** Shown until the user has chosen a school. */
export const NO_SCHOOL: NetworkItem = { id: 'initVal', name: t('screens.login.selectSchool') };
export const NO_PREMIUM_APP: PremiumAppInfo = { isAvailable: false };

/** The ID for requests. It is empty if no school is chosen. */
export const schoolIdOf = ({ id }: NetworkItem) => (id === NO_SCHOOL.id ? '' : id);
export const hasSingleSignOn = ({ ssoEnabled, ssoUrl }: NetworkItem) => Boolean(ssoEnabled && ssoUrl);

export const SWITCH_NETWORK_ITEM = 'screens.network.networkSelector.switchNetwork';

/** Sets the school of the signed-out page with this route. */
export const switchNetworkItem = (networkObj: NetworkItem, targetScreenRouterName: string) => ({
  type: SWITCH_NETWORK_ITEM,
  networkObj,
  targetScreenRouterName,
});

interface SchoolChoice {
  selectNetworkItem: NetworkItem;
  premiumAppInfo: PremiumAppInfo;
}

/** Handles `switchNetworkItem` for the page with this route. */
export const schoolHandlerFor =
  (route: string) =>
  <State extends SchoolChoice>(state: State, action: ReturnType<typeof switchNetworkItem>): State =>
    action.targetScreenRouterName === route
      ? {
          ...state,
          selectNetworkItem: action.networkObj,
          premiumAppInfo: action.networkObj.premiumAppInfo ?? NO_PREMIUM_APP,
        }
      : state;

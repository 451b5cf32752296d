import type { PremiumAppInfo } from '@/ads/PremiumAppAlert';
import { t } from '@/i18n';

/** A school as the sign-in, the registration and the school search show it. */
export interface NetworkItem {
  id: string;
  name: string;
  logo?: string;
  ssoEnabled?: boolean;
  ssoUrl?: string;
  /** It also admits accounts without its single sign-on. */
  isSsoAllowGuests?: boolean;
  domains?: string[] | null;
  premiumAppInfo?: PremiumAppInfo;
}

/** Stands for a school until one is chosen. */
export const NO_SCHOOL: NetworkItem = { id: 'initVal', name: t('screens.login.selectSchool') };
export const NO_PREMIUM_APP: PremiumAppInfo = { isAvailable: false };

/** The id that requests carry: none for the placeholder. */
export const schoolIdOf = ({ id }: NetworkItem) => (id === NO_SCHOOL.id ? '' : id);
export const hasSingleSignOn = ({ ssoEnabled, ssoUrl }: NetworkItem) => Boolean(ssoEnabled && ssoUrl);

export const SWITCH_NETWORK_ITEM = 'screens.network.networkSelector.switchNetwork';

/** Hands a school to the signed-out page that shows the route. */
export const switchNetworkItem = (networkObj: NetworkItem, targetScreenRouterName: string) => ({
  type: SWITCH_NETWORK_ITEM,
  networkObj,
  targetScreenRouterName,
});

interface SchoolChoice {
  selectNetworkItem: NetworkItem;
  premiumAppInfo: PremiumAppInfo;
}

/** Takes a school that was chosen for the page of a route. */
export const takesSchoolFor =
  (route: string) =>
  <State extends SchoolChoice>(state: State, action: ReturnType<typeof switchNetworkItem>): State =>
    action.targetScreenRouterName === route
      ? {
          ...state,
          selectNetworkItem: action.networkObj,
          premiumAppInfo: action.networkObj.premiumAppInfo ?? NO_PREMIUM_APP,
        }
      : state;

import { AppConfig } from './AppConfig';

/** What tells how a school shows itself, and the widgets of its grid. */
export const SCHOOL_VIEW = '/v6/views/mobile/network/default';
export const SCHOOL_WIDGETS = '/v3/views/mobile/network/networkwidget';

/** The school that the Network tab opens with; an empty text leaves the choice to the server. */
export const firstSchool = () => (AppConfig.IS_PREMIUM_APP ? AppConfig.PREMIUM_APP_SCHOOL_ID : '');

/** Which home a school shows; Unknown leaves it to the school. */
export const DisplayViewType = { Unknown: 0, Intramural: 1, Fitness: 2, Club: 3, Reservation: 4 } as const;
export type DisplayViewType = (typeof DisplayViewType)[keyof typeof DisplayViewType];

export const SWITCH_NETWORK = 'screens.components.leftsidebar.switchNetwork';
/** Makes the Network tab show another school, or another home of it. */
export const switchNetwork = (networkId: string, displayViewType: DisplayViewType) => ({
  type: SWITCH_NETWORK,
  networkId,
  displayViewType,
});

export const CHOOSE_NETWORK = 'screens.network.myNetworks.switchNetwork';
/** Makes every page that shows the member's school show another one; which of its homes, the school decides. */
export const chooseNetwork = (networkId: string, name?: string) => ({ type: CHOOSE_NETWORK, networkId, name });

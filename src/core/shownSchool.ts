import { AppConfig } from './AppConfig';

/** The endpoints of the Network tab: how the school is shown, and the widgets of its grid. */
export const SCHOOL_VIEW = '/v6/views/mobile/network/default';
export const SCHOOL_WIDGETS = '/v3/views/mobile/network/networkwidget';

/** The ID of the school that the Network tab opens with. If it is empty, the server chooses the school. */
export const firstSchoolId = () => (AppConfig.IS_PREMIUM_APP ? AppConfig.PREMIUM_APP_SCHOOL_ID : '');

/** Which of the school's homes is shown. With `Unknown`, the server decides. */
export const DisplayViewType = { Unknown: 0, Intramural: 1, Fitness: 2, Club: 3, Reservation: 4 } as const;
export type DisplayViewType = (typeof DisplayViewType)[keyof typeof DisplayViewType];

export const SWITCH_NETWORK = 'screens.components.leftsidebar.switchNetwork';
/** Makes the Network tab show another school, or another home of the same school. */
export const switchNetwork = (networkId: string, displayViewType: DisplayViewType) => ({
  type: SWITCH_NETWORK,
  networkId,
  displayViewType,
});

export const CHOOSE_NETWORK = 'screens.network.myNetworks.switchNetwork';
/** Makes all pages that show the member's school show this one. The server decides which of its homes. */
export const chooseNetwork = (networkId: string, name?: string) => ({ type: CHOOSE_NETWORK, networkId, name });

import type { RouteTarget } from './NavigationService';

/** Where the payment page leads once the payment is over. */
export interface PaymentNavObj {
  routeName?: RouteTarget;
  routeParam?: object;
  /** The target takes the place of all open pages. */
  needReset?: boolean;
}

/** What a page that needs a payment hands over. */
export interface MakePaymentNavParams {
  /** The payment site's page, as the server gave it. */
  url?: string;
  networkId?: string;
  successNavObj?: PaymentNavObj;
  failNavObj?: PaymentNavObj;
}

/** How the page that adds players to a team is opened. */
export interface AddPlayerNavParams {
  teamId: string;
  teamName?: string;
  /** The team's school. */
  networkId?: string;
  /** 1 searches the student ID at once. */
  tab?: number;
  studentId?: string;
}

import { endpoint, get, post } from '@/core/api/endpoint';
import { openPayment } from '@/core/navigation/openPayment';
import { Routes } from '@/core/navigation/Routes';
import { viewEndpoint } from '@/core/viewEndpoint';
import type { PremiumAppInfo } from './PremiumAppAlert';

/** The time for which the member buys the app without ads. */
export const AdFreeChoice = { LIFETIME: 0, YEAR: 1, SEMESTER: 2 } as const;

/** The prices of the app without ads, in dollars. */
export interface AdFreeInfo {
  semesterFee: number;
  yearFee: number;
  lifeTimeFee: number;
  enableRecurringCharge?: boolean;
}

export interface BecomeHeroView {
  adFreeInfo?: AdFreeInfo;
}

export interface WelcomeVm {
  premiumAppInfo?: PremiumAppInfo | null;
}

export const BecomeHeroService = {
  loadScreenView: viewEndpoint<BecomeHeroView>('v3/views/mobile/me/becomehero'),
  loadWelcomeViewModel: endpoint(() => get<WelcomeVm>('v3/members/welcomemodel', {})),
  /** Replies with the address of the payment page. */
  payForAdFreeQVHero: endpoint((choice: number) => get<string>('/v3/me/payForAdFreeQVHero', { choice })),
  finishAPPAdFreeSurvey: endpoint(() => post('/v3/me/finishAdFreeSurvey', undefined)),
};

/**
 * Opens the payment page. Afterwards, paid or not, the member returns to the page "Become a hero". `staysOpen` tells
 * that this page is open below the payment.
 */
export function openAdFreePayment(url: string, staysOpen = false): void {
  const nextPage = { routeName: Routes.app.me.becomeHero, needReset: false };
  // Without `staysOpen`, the cancelled payment stays open below the page "Become a hero". `needReset` keeps that page's
  // Back arrow from leading to it.
  const failNavObj = staysOpen ? undefined : { ...nextPage, routeParam: { needReset: true } };
  openPayment({ url, successNavObj: nextPage, failNavObj });
}

import { endpoint, get, post } from '@/core/api/endpoint';
import { openPayment } from '@/core/navigation/openPayment';
import { Routes } from '@/core/navigation/Routes';
import { viewEndpoint } from '@/core/viewEndpoint';
import type { PremiumAppInfo } from './PremiumAppAlert';

/** What the member pays for: 0 for life, 1 for a year, 2 for a semester. */
export const AdFreeChoice = { LIFETIME: 0, YEAR: 1, SEMESTER: 2 } as const;

/** What the app costs without ads, in dollars. */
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

/** Pays for what was chosen; paid or not, the member comes back to the page of the offers, which may stay open below. */
export function openAdFreePayment(url: string, staysOpen = false): void {
  const goOn = { routeName: Routes.app.me.becomeHero, needReset: false };
  // A cancelled payment stays open below that page, whose way back leads past it.
  const failNavObj = staysOpen ? undefined : { ...goOn, routeParam: { needReset: true } };
  openPayment({ url, successNavObj: goOn, failNavObj });
}

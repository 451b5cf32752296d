import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { defineSlice, emptySlice, operation } from '@/core/store/slice';
import type { PremiumAppInfo } from '../PremiumAppAlert';

/** What the member pays for: 0 for life, 1 for a year, 2 for a semester. */
export const AdFreeChoice = { LIFETIME: 0, YEAR: 1, SEMESTER: 2 } as const;

export const BecomeHeroService = {
  loadWelcomeViewModel(onSuccess: OnSuccess<{ premiumAppInfo?: PremiumAppInfo }>, onFailure: OnFailure) {
    ApiService.get('v3/members/welcomemodel', {}, onSuccess, onFailure);
  },
  /** Replies with the address of the payment page. */
  payForAdFreeQVHero(choice: number, onSuccess: OnSuccess<string>, onFailure: OnFailure) {
    ApiService.get('/v3/me/payForAdFreeQVHero', { choice }, onSuccess, onFailure);
  },
  finishAPPAdFreeSurvey(onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/me/finishAdFreeSurvey', undefined, onSuccess, onFailure);
  },
};

const prefix = 'screens.components.loginDoneNotificationModal';

export const welcome = defineSlice(
  prefix,
  {
    ...emptySlice(),
    showWelcomeModal: false,
    /** The app has come back to the front, and the welcome model has not been asked for since. */
    needUpdateInBackground: false,
  },
  {
    loadViewModel: operation(BecomeHeroService.loadWelcomeViewModel, {
      started: (state: any) => ({ ...state, needUpdateInBackground: false }),
    }),
    payForAdFreeQVHero: operation(BecomeHeroService.payForAdFreeQVHero, {
      args: choice => ({ choice }),
      started: (state: any) => ({ ...state, showWelcomeModal: false }),
    }),
    finishSurvey: operation(BecomeHeroService.finishAPPAdFreeSurvey),
  },
  {
    [`${prefix}.updateShowWelcomeModal`]: (state, { showWelcomeModal }) => ({ ...state, showWelcomeModal }),
    [SessionActionTypes.APP_BECOME_ACTIVE]: state => ({ ...state, needUpdateInBackground: true }),
  },
);

export const updateShowWelcomeModal = (showWelcomeModal: boolean) => ({
  type: `${prefix}.updateShowWelcomeModal`,
  showWelcomeModal,
});

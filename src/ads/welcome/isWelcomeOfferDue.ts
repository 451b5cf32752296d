import { AppConfig } from '@/core/AppConfig';
import { SessionValues } from '@/core/session/SessionValues';

/** Whether a member who has just signed in is offered the app without ads. */
export const isWelcomeOfferDue = (): boolean =>
  !AppConfig.IS_APP_UNDER_REVIEW &&
  !AppConfig.IS_PREMIUM_APP &&
  SessionValues.get('isFirstLogin') &&
  SessionValues.get('showAds') &&
  !SessionValues.get('isAdFree') &&
  !SessionValues.get('hideAdFreeFee') &&
  !SessionValues.get('isAdminInAnyNetwork');

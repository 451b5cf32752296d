import { CODES } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { t } from '@/i18n';
import { type Offer, TEXTS } from './records';

/** Numbers the reasons, if the server has sent several of them in one message. */
const asList = (message: string) => {
  const reasons = message.split('||');
  return reasons.length > 1 ? reasons.map((reason, index) => `${index + 1}.${reason}`).join('\n') : message;
};

/** Returns the usual offer after a refusal, with which the staff can allow the check-in to a game, session or event. */
export function usualOffer({ code, message }: ApiError): Offer | undefined {
  const requirements = { title: t(`${TEXTS}.requirementsCheck`), text: t(`${TEXTS}.checkInAnyway`) };
  switch (code) {
    case CODES.ACCOUNT_NOT_EXIST:
      return {
        message,
        joinsTeam: true,
        text: t(`${TEXTS}.CreateAccount`),
        permission: { isCreateAccounts: true, isAddEligibleParticipants: true, checkIfNeedShowPaymentAlert: true },
      };
    case CODES.REQUIRE_PAYMENT:
      return {
        title: t(`${TEXTS}.paymentRequirementTitle`),
        message: `${t(`${TEXTS}.paymentRequirementMessage`)}\n\n${t(`${TEXTS}.paymentRequirementNote`)}`,
        text: t(`${TEXTS}.addAnyway`),
        permission: { checkIfNeedShowPaymentAlert: false },
      };
    case CODES.CHECK_REQUIREMENTS_TIPS:
      return { ...requirements, message: asList(message), permission: { isCheckInAnyway: true } };
    case CODES.INACTIVE_ACCOUNT:
      return { ...requirements, message, permission: { isAddAnyway: true } };
  }
}

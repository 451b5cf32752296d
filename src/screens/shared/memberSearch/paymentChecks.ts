import { CODES } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import { showAlert } from '@/core/prompts';
import { type TextKey, t } from '@/i18n';
import type { AddMemberTexts } from '../schoolForm/records';

/**
 * If a check is on, the server may refuse to add the member and ask a question. The answer is sent with all fields of
 * the first request.
 */
export interface PaymentChecks {
  isUsePackage: boolean;
  checkIfNeedShowPaymentAlert: boolean;
  packageId?: string | number;
}

/** A package that the member can pay with. */
export interface HeldPackage {
  id: string | number;
  name: string;
}

/** Warns the staff before they add a member. They can still do it. */
export function warnOfAdding(
  texts: AddMemberTexts,
  [title, ...message]: TextKey[],
  addAnyway: () => void,
  cancel: () => void,
) {
  showAlert(t(title!), message.map(text => t(text)).join('\n\n'), [
    { text: t(`${texts}.cancel`), style: 'cancel', onPress: cancel },
    { text: t(`${texts}.addAnyway`), onPress: addAnyway },
  ]);
}

interface Question {
  texts: AddMemberTexts;
  /** The title above the packages that the member can pay with. */
  packagesTitle: TextKey;
  answer: (checks: Partial<PaymentChecks>) => void;
  cancel: () => void;
}

/** Asks the staff how to add a member who has not paid. Returns false if the server refused for another reason. */
export function askAboutPayment(error: ApiError | null, { texts, packagesTitle, answer, cancel }: Question): boolean {
  if (error?.code === CODES.NEED_TO_CHOOSE_PACKAGE) {
    const packages: HeldPackage[] = error.data ?? [];
    const pay = (choice: Partial<PaymentChecks>) => () => answer({ ...choice, checkIfNeedShowPaymentAlert: true });
    showAlert(t(packagesTitle), t(`${texts}.YouCanUseFollowingPack`), [
      ...packages.map(({ id, name }) => ({ text: name, onPress: pay({ packageId: id }) })),
      // "Close" doesn't cancel anything here. It adds the member without a package.
      { text: t(`${texts}.close`), onPress: pay({ isUsePackage: false }) },
    ]);
    return true;
  }
  if (error?.code !== CODES.REQUIRE_PAYMENT) return false;
  const note: TextKey[] = [
    `${texts}.paymentRequirementTitle`,
    `${texts}.paymentRequirementMessage`,
    `${texts}.paymentRequirementNote`,
  ];
  warnOfAdding(texts, note, () => answer({ checkIfNeedShowPaymentAlert: false }), cancel);
  return true;
}

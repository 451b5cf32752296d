import { CODES } from '@/core/AppConstants';
import { type AlertButton, showAlert } from '@/core/prompts';
import { displayError } from '@/core/screens/errors';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import type { SessionArea } from '../records';
import type { AddParticipantVO } from './slice';

interface Ways {
  send: (vo: AddParticipantVO) => void;
  cancel: () => void;
}

/** Asks what the server wants settled before it adds a member. The answer goes out with all that was sent before. */
export function askAboutRefusal(area: SessionArea, { error, addParticipantVO }: ExecutedAction, ways: Ways): void {
  const texts = `screens.${area}.addParticipant` as const;
  const answer = (text: string, changes: Partial<AddParticipantVO>, style?: AlertButton['style']): AlertButton => ({
    text,
    style,
    onPress: () => ways.send({ ...addParticipantVO, ...changes }),
  });
  const cancel: AlertButton = { text: t(`${texts}.cancel`), style: 'cancel', onPress: ways.cancel };
  const warn = (note: 'paymentRequirement' | 'exceedCapacity', changes: Partial<AddParticipantVO>) =>
    showAlert(t(`${texts}.${note}Title`), `${t(`${texts}.${note}Message`)}\n\n${t(`${texts}.${note}Note`)}`, [
      cancel,
      answer(t(`${texts}.addAnyway`), changes),
    ]);

  if (error?.code === CODES.NEED_TO_CHOOSE_PACKAGE) {
    const packages: { id: string | number; name: string }[] = error.data ?? [];
    showAlert(t(`${texts}.MemberAvailablePackages`), t(`${texts}.YouCanUseFollowingPack`), [
      ...packages.map(({ id, name }) => answer(name, { packageId: id, checkIfNeedShowPaymentAlert: true })),
      // Whoever chooses none is added without one.
      answer(t(`${texts}.close`), { isUsePackage: false, checkIfNeedShowPaymentAlert: true }, 'cancel'),
    ]);
  } else if (error?.code === CODES.REQUIRE_PAYMENT) {
    warn('paymentRequirement', { checkIfNeedShowPaymentAlert: false });
  } else if (error?.code === CODES.SESSION_FULL) {
    warn('exceedCapacity', { checkIfNeedShowExceedCapacityAlert: false });
  } else displayError(error);
}

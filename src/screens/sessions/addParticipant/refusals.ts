import { CODES } from '@/core/AppConstants';
import { displayError } from '@/core/screens/errors';
import type { ExecutedAction } from '@/core/store/slice';
import type { TextKey } from '@/i18n';
import { askAboutPayment, warnOfAdding } from '../../shared/memberSearch/paymentChecks';
import type { SessionArea } from '../records';
import type { AddParticipantVO } from './actions';

interface RefusalActions {
  send: (vo: AddParticipantVO) => void;
  cancel: () => void;
}

/** Asks the question that the server wants answered before it adds a member. */
export function askAboutRefusal(
  area: SessionArea,
  { error, addParticipantVO }: ExecutedAction<null, { addParticipantVO: AddParticipantVO }>,
  actions: RefusalActions,
): void {
  const texts = `screens.${area}.addParticipant` as const;
  const { cancel } = actions;
  const answer = (changes: Partial<AddParticipantVO>) => actions.send({ ...addParticipantVO, ...changes });
  if (askAboutPayment(error, { texts, packagesTitle: `${texts}.MemberAvailablePackages`, answer, cancel })) return;
  const note: TextKey[] = [
    `${texts}.exceedCapacityTitle`,
    `${texts}.exceedCapacityMessage`,
    `${texts}.exceedCapacityNote`,
  ];
  if (error?.code !== CODES.SESSION_FULL) displayError(error);
  else warnOfAdding(texts, note, () => answer({ checkIfNeedShowExceedCapacityAlert: false }), cancel);
}

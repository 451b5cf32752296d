import { type AlertButton, showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import type { SessionArea } from '../records';
import type { Participant, ParticipantsVm } from './records';

/** The changes that staff can make to a member of a session. */
export interface MemberChanges {
  moveToSession: (memberId: string) => void;
  moveToWaitlist: (memberId: string) => void;
  remove: (memberId: string, fromConnectedSessions: boolean) => void;
}

interface Place extends Pick<ParticipantsVm, 'allowWaitlist'> {
  isWaiting: boolean;
  /** The session belongs to a series. */
  isConnected?: boolean;
}

/** Offers the changes that are possible for a member. Staff must confirm each of them. */
export function offerChanges(area: SessionArea, member: Participant, place: Place, changes: MemberChanges): void {
  const texts = `screens.${area}.views.sessionParticipants` as const;
  const { memberId, pureName: memberName } = member;
  const cancel: AlertButton = { text: t(`${texts}.cancel`), style: 'cancel' };
  const confirm = (title: string, message: string, onPress: () => void) =>
    showAlert(title, message, [cancel, { text: t(`${texts}.ok`), onPress }]);

  const moveToSession = () =>
    confirm(t(`${texts}.moveMemberTitle`), t(`${texts}.moveMemberMsg`, { memberName }), () =>
      changes.moveToSession(memberId),
    );
  const moveToWaitlist = () =>
    confirm(t(`${texts}.moveSessionMemberTitle`), t(`${texts}.moveSessionMemberMsg`, { memberName }), () =>
      changes.moveToWaitlist(memberId),
    );
  const removeFromThis = () =>
    confirm('', t(`${texts}.areYouSureToDeleteMemberInCurrentSession`, { memberName }), () =>
      changes.remove(memberId, false),
    );
  const removeFromAll = () =>
    confirm('', t(`${texts}.areYouSureToDeleteMemberInSeriesSessions`, { memberName }), () =>
      changes.remove(memberId, true),
    );

  const options: AlertButton[] = [];
  if (place.allowWaitlist && place.isWaiting) {
    options.push({ text: t(`${texts}.moveMemberToSession`), onPress: moveToSession });
  } else if (place.allowWaitlist) {
    options.push({ text: t(`${texts}.moveMemberToWaitlist`), onPress: moveToWaitlist });
  }
  options.push({ text: t(`${texts}.removeMemberFromCurrentSession`), onPress: removeFromThis });
  if (place.isConnected) {
    options.push({ text: t(`${texts}.removeMemberFromAllConnectedSessions`), onPress: removeFromAll });
  }
  if (options.length === 1) removeFromThis();
  else showAlert(t(`${texts}.actionOption`), '', [...options, cancel], true);
}

import type { SignInReply } from '../src/core/session/session';
import { isAdFree, networksOf } from './school';
import type { Member } from './school/records';
import { adFields } from './screenView';
import { openSession, type Session } from './sessions';

/** What the app keeps of a member who has just signed in, or whose session it asks for again. */
export function memberSession(member: Member, session: Session = { member }): SignInReply {
  const primary = networksOf(member)[0];
  return {
    ...adFields(member),
    userId: member.id,
    authorization: openSession(session),
    isOfficialCanEditInAnyNetwork: member.officialOf.length > 0,
    isAdFree: isAdFree(member),
    hideAdFreeFee: false,
    isPrimaryNetworkWidgetEnabled: !!primary?.isUseNetworkWidgetEnabled,
    isPrimaryNetworkMadnessEnabled: !!primary?.isMadnessEnabled,
    primaryNetworkId: primary?.id ?? '',
  };
}

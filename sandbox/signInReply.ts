import type { SignInReply } from '../src/core/session/session';
import { issueTokens, type Session } from './authTokens';
import { isAdFree, networksOf } from './db';
import type { Member } from './db/records';
import { adFields } from './screenView';

/** The reply to a sign-in, and to a request for the data of the current session. */
export function signInReply(member: Member, session: Session = { member }): SignInReply {
  const primary = networksOf(member)[0];
  return {
    ...adFields(member),
    userId: member.id,
    authorization: issueTokens(session),
    isOfficialCanEditInAnyNetwork: member.officialOf.length > 0,
    isAdFree: isAdFree(member),
    hideAdFreeFee: false,
    isPrimaryNetworkWidgetEnabled: !!primary?.isUseNetworkWidgetEnabled,
    isPrimaryNetworkMadnessEnabled: !!primary?.isMadnessEnabled,
    primaryNetworkId: primary?.id ?? '',
  };
}

import { t } from '@/i18n';
import type { SendInvitationResponse } from './actions';

const TEXTS = 'screens.team.inviteMember';
/** The server puts a backslash before each apostrophe. */
const join = (names: string[] | null, by = ', ') => (names ?? []).join(by).replaceAll("\\'", "'");

/** Names the members who couldn't be invited, with a line for each reason. Empty if everybody was invited. */
export function refusalText(reply: SendInvitationResponse): string {
  const { alreadyInvitedMemberList: invited, unableJoinedDueToClosedMemberList: late } = reply;
  return [
    invited?.length && `${join(invited)} ${t(`${TEXTS}.hasAlreadyInvited`)}`,
    late?.length && `${join(late)} ${t(`${TEXTS}.regClosed`)}`,
    join(reply.unableJoinedUnknowMemberErrorMessageList, '\n'),
  ]
    .filter(Boolean)
    .join('\n');
}

export const successText = ({ joinedMemberList }: SendInvitationResponse) =>
  `${t(`${TEXTS}.invitatiionSent`)} ${join(joinedMemberList)}`;

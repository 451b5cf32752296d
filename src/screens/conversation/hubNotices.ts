import { defineBroadcast } from '@/core/store/broadcast';
import type { MemberIcon } from '../shared/broadcasts';

/** What the hub reports of a message. */
export interface HubMessageVO {
  conversationId: string;
  messageId: string;
  message: string;
  dateStr: string;
  createdOn: { dateTime: string };
  fromUserId: string;
  fromUserName: string;
  fromUserIcon: MemberIcon;
  isFromOthers: boolean;
}

export type HubTypingNotice = Pick<HubMessageVO, 'conversationId' | 'fromUserName'>;

const CHAT = 'screens.conversation.chat';
export const messageAdded = defineBroadcast<HubMessageVO>('messageAdded', `${CHAT}.updateReceiveAddMessagesSuccess`);
export const messageRemoved = defineBroadcast<HubMessageVO>(
  'messageRemoved',
  `${CHAT}.updateReceiveRemoveMessageSuccess`,
);
export const typing = defineBroadcast<HubTypingNotice>('typing', `${CHAT}.updateReceiveTypingIndicatorSuccess`);

/** From here on everything is heard; what was loaded before may lack something. */
export const reconnected = defineBroadcast<void>('reconnected', `${CHAT}.reconnected`);

/** The news that each event of the hub brings. So are the events spelt by the server. */
export const HUB_NOTICES = {
  addCoversationMessageToPage: messageAdded,
  removeCoversationMessageFromPage: messageRemoved,
  coversationMessageTypingIndicatorPage: typing,
};

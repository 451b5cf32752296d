import { defineBroadcast } from '@/core/store/broadcast';
import type { MemberIcon } from '../shared/broadcasts';

/** A message, as the hub reports it. */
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

/** The connection is open, for the first time or again. Pages may have missed messages until now. */
export const connected = defineBroadcast<void>('connected', `${CHAT}.connected`);

/** The broadcast for each event of the hub. The spelling of the events is the server's. */
export const HUB_NOTICES = {
  addCoversationMessageToPage: messageAdded,
  removeCoversationMessageFromPage: messageRemoved,
  coversationMessageTypingIndicatorPage: typing,
};

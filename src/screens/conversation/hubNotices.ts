import type { MemberIcon } from './records';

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

export interface HubTypingNotice {
  conversationId: string;
  fromUserName: string;
}

export const MESSAGE_ADDED = 'screens.conversation.chat.updateReceiveAddMessagesSuccess';
export const MESSAGE_REMOVED = 'screens.conversation.chat.updateReceiveRemoveMessageSuccess';
export const TYPING = 'screens.conversation.chat.updateReceiveTypingIndicatorSuccess';

/** The connection is back after a while in which messages may have been missed. */
export const RECONNECTED = 'screens.conversation.chat.reconnected';

/** The action that follows from each event of the hub. So are the events spelt by the server. */
export const HUB_NOTICES = {
  addCoversationMessageToPage: MESSAGE_ADDED,
  removeCoversationMessageFromPage: MESSAGE_REMOVED,
  coversationMessageTypingIndicatorPage: TYPING,
};

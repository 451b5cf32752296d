import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { EmojiHelper } from '../emoji/EmojiHelper';
import type { LoadedConversation, MessageDayVO } from '../records';

const { convertMessageToSendServerFormat } = EmojiHelper;

/** A member to begin a conversation with. */
export interface ChatMember {
  id: string;
  name?: string;
  image?: string | null;
}

/** Names a conversation that has not begun by whom it will be with. */
export const chatWith = (members: ChatMember[]) => members.map(({ id }) => id).join();

export interface NewConversation {
  subject: string;
  members: ChatMember[];
}

export interface CreatedConversation {
  conversationId: string;
  messageVo: MessageDayVO;
  participantsCount: number;
}

const pathOf = (conversationId: string, action: string) =>
  `/v3/conversation/${encodeURIComponent(conversationId)}/${action}`;

export const ChatService = {
  loadViewModel(conversationId: string, top: number, onSuccess: OnSuccess<LoadedConversation>, onFailure: OnFailure) {
    ApiService.get(pathOf(conversationId, 'detail'), { top }, onSuccess, onFailure);
  },

  loadHistoricalMessages(
    conversationId: string,
    top: number,
    lastMessageId: string,
    onSuccess: OnSuccess<MessageDayVO[] | null>,
    onFailure: OnFailure,
  ) {
    ApiService.get(pathOf(conversationId, 'historicalmessages'), { top, lastMessageId }, onSuccess, onFailure);
  },

  sendMessage(conversationId: string, text: string, onSuccess: OnSuccess<MessageDayVO>, onFailure: OnFailure) {
    const messageText = convertMessageToSendServerFormat(text);
    ApiService.post('/v3/conversation/addnewmessage', { conversationId, messageText }, onSuccess, onFailure);
  },

  /** A conversation begins with its first message. */
  createNewConversation(
    { subject: Subject, members: MemberList }: NewConversation,
    text: string,
    onSuccess: OnSuccess<CreatedConversation>,
    onFailure: OnFailure,
  ) {
    const MessageBody = convertMessageToSendServerFormat(text);
    const ConversationBasicVO = { Subject, MessageBody, Type: 0, MemberList };
    ApiService.post('/v3/conversation/createconversation', { ConversationBasicVO }, onSuccess, onFailure);
  },

  removeMessage(messageId: string, onSuccess: OnSuccess, onFailure: OnFailure) {
    const path = `/v3/conversation/removemessage?messageId=${encodeURIComponent(messageId)}`;
    ApiService.post(path, {}, onSuccess, onFailure);
  },
};

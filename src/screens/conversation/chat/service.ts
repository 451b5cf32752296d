/*
 * Describes the server calls of a chat: loading, sending, creating and removing. Callers pass the
 * listed arguments followed by a success and a failure callback. Both calls that send text first
 * turn its emoji into the server's markup, so callers hand over the text as typed.
 */
import { endpoint, get, post } from '@/core/api/endpoint';
import { EmojiHelper } from '../emoji/EmojiHelper';
import type { LoadedConversation, MessageDayVO } from '../records';

const { convertMessageToSendServerFormat } = EmojiHelper;

/** A member to begin a conversation with. */
export interface ChatMember {
  id: string;
  name?: string;
  image?: string | null;
}

/** Identifies a conversation that doesn't exist yet by its members. */
export const newChatKey = (members: ChatMember[]) => members.map(({ id }) => id).join();

export interface NewConversation {
  subject: string;
  members: ChatMember[];
}

export interface CreatedConversation {
  conversationId: string;
  messageVo: MessageDayVO;
  /**
   * Includes the user, so it is one more than the chosen members: two members give 3.
   */
  participantsCount: number;
}

/**
 * The id is encoded so that it stays one part of the path: `a/b` becomes `a%2Fb`.
 */
const pathOf = (conversationId: string, action: string) =>
  `/v3/conversation/${encodeURIComponent(conversationId)}/${action}`;

export const ChatService = {
  loadViewModel: endpoint((conversationId: string, top: number) =>
    get<LoadedConversation>(pathOf(conversationId, 'detail'), { top }),
  ),

  loadHistoricalMessages: endpoint((conversationId: string, top: number, lastMessageId: string) =>
    get<MessageDayVO[] | null>(pathOf(conversationId, 'historicalmessages'), { top, lastMessageId }),
  ),

  sendMessage: endpoint((conversationId: string, text: string) => {
    // Characters that have no picture on the server stay as they are.
    const messageText = convertMessageToSendServerFormat(text);
    return post<MessageDayVO>('/v3/conversation/addnewmessage', { conversationId, messageText });
  }),

  /** Creates a conversation with its first message. */
  createNewConversation: endpoint(({ subject: Subject, members: MemberList }: NewConversation, text: string) => {
    const MessageBody = convertMessageToSendServerFormat(text);
    // These variable names are also the field names of the request, so renaming one changes what
    // the server receives.
    const ConversationBasicVO = { Subject, MessageBody, Type: 0, MemberList };
    return post<CreatedConversation>('/v3/conversation/createconversation', { ConversationBasicVO });
  }),

  removeMessage: endpoint((messageId: string) =>
    post(`/v3/conversation/removemessage?messageId=${encodeURIComponent(messageId)}`, {}),
  ),
};

import dayjs from 'dayjs';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import type { Call } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { plainText } from '@/core/utils/messageHtml';
import { type ConversationListVm, loadConversations } from '../list/actions';
import type { LoadedConversation, MessageDayVO } from '../records';
import { type ChatEntry, entriesOf } from './entries';
import { type ChatMember, ChatService, type CreatedConversation, type NewConversation, newChatKey } from './service';

/** How many of the latest messages, or conversations, are searched. */
const LATEST = 20;

/**
 * Finds the member's own message with this text, if it is newer than the known ones. The returned day contains only
 * that message.
 */
function findOwnMessage(days: MessageDayVO[] | null, text: string, known: ChatEntry[] = []): MessageDayVO | undefined {
  const alone = (days ?? []).flatMap(day =>
    (day.conversationList ?? []).flatMap(block =>
      (block.messagesList ?? []).map(message => ({
        ...day,
        conversationList: [{ ...block, messagesList: [message] }],
      })),
    ),
  );
  return alone.find(day => {
    const [{ id, html, createdOn }] = entriesOf([day]) as [ChatEntry];
    const isNew = known.every(one => one.id !== id && !dayjs(createdOn).isBefore(one.createdOn));
    return isNew && !day.conversationList[0]!.isFromOther && isText(html, text);
  });
}

const isText = (markup: string | null | undefined, text: string) => plainText(markup) === plainText(text);

/** `known` are the messages that the chat shows. It is undefined until the chat has loaded. */
export function sendMessage(
  conversationId: string,
  text: string,
  known: ChatEntry[] | undefined,
  onSuccess: OnSuccess<MessageDayVO>,
  onFailure: OnFailure,
): void {
  const find: Call<MessageDayVO | undefined> = (onFound, onFailed) => {
    if (!known) return onFound(undefined);
    const search = ({ messagesDic }: LoadedConversation) => onFound(findOwnMessage(messagesDic, text, known));
    ChatService.loadViewModel(conversationId, LATEST, search, onFailed);
  };
  const send: Call<MessageDayVO> = (...callbacks) => ChatService.sendMessage(conversationId, text, ...callbacks);
  sendOnce(conversationId, text, send, find, onSuccess, onFailure);
}

/** `known` are the messages that the chat shows. */
export function removeMessage(
  conversationId: string,
  messageId: string,
  known: ChatEntry[],
  onSuccess: OnSuccess,
  onFailure: OnFailure,
): void {
  const find: Call<boolean> = (onFound, onFailed) => {
    const search = ({ messagesDic }: LoadedConversation) =>
      onFound(entriesOf(messagesDic ?? []).every(({ id }) => id !== messageId));
    // Search a bit further back than the message's place, because other messages may have arrived since.
    const top = known.length - known.findIndex(({ id }) => id === messageId) + LATEST;
    ChatService.loadViewModel(conversationId, top, search, onFailed);
  };
  sendOnce(
    `remove ${messageId}`,
    '',
    (...ends) => ChatService.removeMessage(messageId, ...ends),
    find,
    onSuccess,
    onFailure,
  );
}

export function beginConversation(
  conversation: NewConversation,
  text: string,
  onSuccess: OnSuccess<CreatedConversation>,
  onFailure: OnFailure,
): void {
  const { members } = conversation;
  const send: Call<CreatedConversation> = (...callbacks) =>
    ChatService.createNewConversation(conversation, text, ...callbacks);
  const find: Call<CreatedConversation | undefined> = (...callbacks) =>
    findNewConversation(members, text, ...callbacks);
  sendOnce(newChatKey(members), text, send, find, onSuccess, onFailure);
}

/** Finds the conversation that the member has just begun with this text. It must contain no other message. */
function findNewConversation(
  members: ChatMember[],
  text: string,
  onFound: OnSuccess<CreatedConversation | undefined>,
  onFailure: OnFailure,
): void {
  const search = ({ conversationsList }: ConversationListVm) => {
    const row = conversationsList?.find(({ lastestMessage }) => isText(lastestMessage, text));
    if (!row) return onFound(undefined);
    const { conversationId } = row;
    const checkConversation = ({ messagesDic, totalMessagesCount, participantsList }: LoadedConversation) => {
      const messageVo = findOwnMessage(messagesDic, text);
      const isIt =
        totalMessagesCount === 1 &&
        participantsList?.length === members.length &&
        members.every(({ id }) => participantsList.some(({ memberId }) => memberId === id)) &&
        dayjs().diff(messageVo?.conversationList?.[0]?.createdOn.dateTime, 'day') === 0;
      onFound(messageVo && isIt ? { conversationId, messageVo, participantsCount: members.length + 1 } : undefined);
    };
    ChatService.loadViewModel(conversationId, LATEST, checkConversation, onFailure);
  };
  loadConversations('', LATEST, search, onFailure);
}

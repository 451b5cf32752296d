import type { UnknownAction } from 'redux';
import { commonView } from '@/core/commonView';
import { defineSlice, type EndAction, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import {
  type HubMessageVO,
  type HubTypingNotice,
  MESSAGE_ADDED,
  MESSAGE_REMOVED,
  RECONNECTED,
  TYPING,
} from '../hubNotices';
import {
  type ConversationParticipant,
  type ConversationVm,
  type MessageDayVO,
  subjectOf,
  withMember,
  withoutMember,
} from '../records';
import { drafts } from './drafts';
import { type ChatMember, ChatService } from './service';

export interface ChatState extends SliceState<ConversationVm> {
  /** Who is writing at the moment: a record of its own for each notice. */
  typing: HubTypingNotice | null;
  /** Messages may be missing: the conversation has to be loaded again. */
  isOutdated: boolean;
}

/** Names a conversation that has not begun by whom it will be with. */
export const chatWith = (members: ChatMember[]) => members.map(({ id }) => id).join();

export const stopTyping = () => ({ type: TYPING, data: null });

/** Changes the conversation, once there is one. */
const change = (state: ChatState, next: (vm: ConversationVm) => Partial<ConversationVm>): ChatState =>
  state.viewModel ? { ...state, viewModel: { ...state.viewModel, ...next(state.viewModel) } } : state;

const messageIds = (days: MessageDayVO[]) =>
  days.flatMap(day => day.conversationList.flatMap(block => block.messagesList.map(({ messageId }) => messageId)));

/** A message can come twice: from the hub and with a load of the conversation. */
const addDay = (state: ChatState, day: MessageDayVO) =>
  change(state, ({ messagesDic, totalMessagesCount }) => {
    const known = new Set(messageIds(messagesDic));
    if (messageIds([day]).every(id => known.has(id))) return {};
    return { messagesDic: [...messagesDic, day], totalMessagesCount: totalMessagesCount + 1 };
  });

const removeMessage = (state: ChatState, messageId: string) =>
  change(state, ({ messagesDic, totalMessagesCount }) => {
    if (!messageIds(messagesDic).includes(messageId)) return {};
    const days = messagesDic.map(day => ({
      ...day,
      conversationList: day.conversationList
        .map(block => ({ ...block, messagesList: block.messagesList.filter(one => one.messageId !== messageId) }))
        .filter(block => block.messagesList.length),
    }));
    return { messagesDic: days.filter(day => day.conversationList.length), totalMessagesCount: totalMessagesCount - 1 };
  });

const changeParticipants = (
  state: ChatState,
  next: (participants: ConversationParticipant[]) => ConversationParticipant[],
) =>
  change(state, ({ subject, participantsList }) => {
    const participants = next(participantsList);
    const names = participants.map(({ memberName }) => memberName);
    return { participantsList: participants, subject: subjectOf(subject, names) };
  });

export const chat = defineSlice(
  'conversation.chat',
  { ...emptySlice<ConversationVm>(), typing: null, isOutdated: false } as ChatState,
  {
    loadScreenView: commonView(),
    loadViewModel: loading(ChatService.loadViewModel, {
      started: (state: ChatState) => ({ ...state, isOutdated: false }),
      done: (state: ChatState, { data }) => {
        const { messagesDic, participantsList } = data;
        return {
          ...state,
          viewModel: { ...data, messagesDic: messagesDic ?? [], participantsList: participantsList ?? [] },
        };
      },
    }),
    loadHistoricalMessages: loading(ChatService.loadHistoricalMessages, {
      args: (_id, top) => ({ top }),
      done: (state: ChatState, { data }) =>
        change(state, ({ messagesDic, totalMessagesCount }) => ({
          messagesDic: [...data, ...messagesDic],
          // Nothing older came: what is missing was removed meanwhile.
          totalMessagesCount: data.length ? totalMessagesCount : messageIds(messagesDic).length,
        })),
    }),
    sendNewMessage: operation(ChatService.sendMessage, {
      args: (conversationId, text) => ({ conversationId, text }),
      received: (_day, _dispatch, conversationId, text) => drafts.dropSent(conversationId, text),
      done: (state: ChatState, { data }) => addDay(state, data),
    }),
    createNewConversation: operation(ChatService.createNewConversation, {
      args: ({ subject, members }, text) => ({ subject, members, text }),
      received: (_created, _dispatch, { members }, text) => drafts.dropSent(chatWith(members), text),
      done: (state: ChatState) => ({ ...state, viewModel: null }),
    }),
    removeMessage: operation(ChatService.removeMessage, {
      args: messageId => ({ messageId }),
      done: (state: ChatState, { start }) => removeMessage(state, start.messageId),
    }),
  },
  {
    [MESSAGE_ADDED]: (state: ChatState, { data }: { data: HubMessageVO }) => {
      const typing = state.typing?.fromUserName === data.fromUserName ? null : state.typing;
      return addDay(
        { ...state, typing },
        {
          dateStr: data.dateStr,
          conversationList: [
            {
              createdOn: data.createdOn,
              creatorId: data.fromUserId,
              creatorName: data.fromUserName,
              creatorIcon: data.fromUserIcon,
              messagesList: [{ messageId: data.messageId, message: data.message }],
            },
          ],
        },
      );
    },
    [MESSAGE_REMOVED]: (state: ChatState, { data }: { data: HubMessageVO }) =>
      data.isFromOthers ? removeMessage(state, data.messageId) : state,
    [RECONNECTED]: (state: ChatState) => ({ ...state, isOutdated: true }),
    [TYPING]: (state: ChatState, { data }: { data: HubTypingNotice | null }) => ({
      ...state,
      typing: data?.fromUserName ? data : null,
    }),
    'screens.discover.member.addMemberSuccess': (state: ChatState, { data }: EndAction<ConversationParticipant>) =>
      changeParticipants(state, participants => withMember(participants, data)),
    'screens.conversation.addmember.removeMemberSuccess': (state: ChatState, { start }: EndAction) =>
      changeParticipants(state, participants => withoutMember(participants, start.memberId)),
    'screens.conversation.addmember.updateSubjectSuccess': (state: ChatState, { start }: EndAction) =>
      change(state, () => ({ subject: start.newSubject })),
  },
  { prefix: 'screens.conversation.chat', isAbout: isAboutConversation },
);

/** Notices of the hub name the conversation in their data, other pages' actions in what they were started with. */
function isAboutConversation({ viewModel }: ChatState, action: UnknownAction): boolean | undefined {
  if (action.type === RECONNECTED) return true;
  const { data, start } = action as { data?: { conversationId?: string }; start?: { conversationId?: string } };
  const conversationId = data?.conversationId ?? start?.conversationId;
  return conversationId === undefined ? undefined : conversationId === viewModel?.id;
}

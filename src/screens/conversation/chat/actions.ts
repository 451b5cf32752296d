import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import { type ConversationParticipant, participantAdded } from '../../shared/news';
import { type HubTypingNotice, messageAdded, messageRemoved, reconnected, typing } from '../hubNotices';
import { messageDeleted, messageSent, participantRemoved, subjectChanged } from '../news';
import { type ConversationVm, type MessageDayVO, subjectOf, withMember, withoutMember } from '../records';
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

export const stopTyping = () => ({ type: 'screens.conversation.chat.stopTyping' });

/** Changes the conversation, once there is one. */
const change = (state: ChatState, next: (vm: ConversationVm) => Partial<ConversationVm>): ChatState =>
  state.viewModel ? { ...state, viewModel: { ...state.viewModel, ...next(state.viewModel) } } : state;

const messageIds = (days: MessageDayVO[]) =>
  days.flatMap(day => day.conversationList.flatMap(block => block.messagesList.map(({ messageId }) => messageId)));

/** What is heard of another conversation leaves this one as it is. */
const ofThisOne =
  <Heard extends { conversationId: string }>(take: (state: ChatState, heard: Heard) => ChatState) =>
  (state: ChatState, heard: Heard) =>
    heard.conversationId === state.viewModel?.id ? take(state, heard) : state;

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

const told = (conversationId: string, day: MessageDayVO) => {
  const block = day.conversationList[0]!;
  return messageSent({ conversationId, message: block.messagesList[0]!.message, createdOn: block.createdOn });
};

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
      news: ({ data, start }) => told(start.conversationId, data),
    }),
    createNewConversation: operation(ChatService.createNewConversation, {
      args: ({ subject, members }, text) => ({ subject, members, text }),
      received: (_created, _dispatch, { members }, text) => drafts.dropSent(chatWith(members), text),
      done: (state: ChatState) => ({ ...state, viewModel: null }),
      news: ({ data }) => told(data.conversationId, data.messageVo),
    }),
    removeMessage: operation(ChatService.removeMessage, {
      args: messageId => ({ messageId }),
      done: (state: ChatState, { start }) => removeMessage(state, start.messageId),
      news: () => messageDeleted(),
    }),
  },
  {
    ...messageAdded.heard(
      ofThisOne((state, { dateStr, createdOn, fromUserId, fromUserName, fromUserIcon, messageId, message }) => {
        const block = {
          createdOn,
          creatorId: fromUserId,
          creatorName: fromUserName,
          creatorIcon: fromUserIcon,
          messagesList: [{ messageId, message }],
        };
        const isStillTyping = state.typing?.fromUserName !== fromUserName;
        return addDay(
          { ...state, typing: isStillTyping ? state.typing : null },
          { dateStr, conversationList: [block] },
        );
      }),
    ),
    ...messageRemoved.heard(
      ofThisOne((state, { isFromOthers, messageId }) => (isFromOthers ? removeMessage(state, messageId) : state)),
    ),
    ...reconnected.heard((state: ChatState) => ({ ...state, isOutdated: true })),
    ...typing.heard(ofThisOne((state, notice) => ({ ...state, typing: notice.fromUserName ? notice : null }))),
    [stopTyping().type]: (state: ChatState) => ({ ...state, typing: null }),
    ...participantAdded.heard(
      ofThisOne((state, { participant }) =>
        changeParticipants(state, participants => withMember(participants, participant)),
      ),
    ),
    ...participantRemoved.heard(
      ofThisOne((state, { memberId }) =>
        changeParticipants(state, participants => withoutMember(participants, memberId)),
      ),
    ),
    ...subjectChanged.heard(ofThisOne((state, { newSubject }) => change(state, () => ({ subject: newSubject })))),
  },
  { prefix: 'screens.conversation.chat' },
);

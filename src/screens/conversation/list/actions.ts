import dayjs from 'dayjs';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, type EndAction, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import type { ChatMember, CreatedConversation } from '../chat/service';
import { type HubMessageVO, MESSAGE_ADDED } from '../hubNotices';
import { type MessageDayVO, subjectOf } from '../records';

export interface ConversationRowVO {
  conversationId: string;
  subject: string;
  avatar?: string;
  /** As the row shows it. */
  createdDate: string;
  /** Who may delete the conversation. */
  createdBy: string;
  /** Markup; so spelt by the server. A new conversation has none. */
  lastestMessage?: string | null;
}

interface ConversationListVm {
  conversationsList: ConversationRowVO[];
  /** How many there are on the server. */
  conversationsCount: number;
  /** How many were asked for. */
  top?: number;
}

interface State extends SliceState<ConversationListVm> {
  /** Counts the messages of conversations that the list doesn't hold. */
  outdated: number;
}

/** The first `top` conversations, or those that a text is found in. */
function loadViewModel(text: string, top: number, onSuccess: OnSuccess<ConversationListVm>, onFailure: OnFailure) {
  if (text) return ApiService.get('/v3/conversation/search', { text, top }, onSuccess, onFailure);
  const request = { EntityId: '', EntityType: ENTITY_TYPE.CONVERSATION, Top: top };
  ApiService.post('/v3/conversation/list', request, ({ listVm }) => onSuccess(listVm), onFailure);
}

const removeConversation = (conversationId: string, onSuccess: OnSuccess, onFailure: OnFailure) =>
  ApiService.post(`/v3/conversation/${encodeURIComponent(conversationId)}/remove`, {}, onSuccess, onFailure);

const changeRows = (state: State, change: (rows: ConversationRowVO[]) => ConversationRowVO[]): State => {
  if (!state.viewModel) return state;
  const { conversationsList, conversationsCount, ...rest } = state.viewModel;
  const rows = change(conversationsList);
  const count = conversationsCount + rows.length - conversationsList.length;
  return { ...state, viewModel: { ...rest, conversationsList: rows, conversationsCount: count } };
};

const withoutRow = (state: State, conversationId: string) =>
  changeRows(state, rows => rows.filter(row => row.conversationId !== conversationId));

const dayOf = ({ dateTime }: { dateTime: string }) => dayjs(dateTime).format('MMM D');

/** The conversation moves to the top with its newest message. */
function withMessage(state: State, conversationId: string, lastestMessage: string, createdOn: { dateTime: string }) {
  const row = state.viewModel?.conversationsList.find(one => one.conversationId === conversationId);
  if (!row) return { ...state, outdated: state.outdated + 1 };
  const newest = { ...row, lastestMessage, createdDate: dayOf(createdOn) };
  return changeRows(state, rows => [newest, ...rows.filter(one => one !== row)]);
}

const firstOf = (day?: MessageDayVO) => day?.conversationList?.[0];

export const conversationList = defineSlice(
  'conversation.list',
  { ...emptySlice<ConversationListVm>(), outdated: 0 },
  {
    loadViewModel: loading(loadViewModel, {
      args: (text, top) => ({ text, top }),
      done: (state: State, { data, start: { top } }) => ({ ...state, viewModel: { ...data, top } }),
    }),
    removeConversation: operation(removeConversation, {
      args: conversationId => ({ conversationId }),
      done: (state: State, { start }) => withoutRow(state, start.conversationId),
    }),
  },
  {
    'screens.conversation.chat.createNewConversationSuccess': (
      state,
      { data, start }: EndAction<CreatedConversation>,
    ) => {
      const block = firstOf(data.messageVo);
      if (!data.conversationId || !block) return state;
      const row: ConversationRowVO = {
        conversationId: data.conversationId,
        subject: subjectOf(
          start.subject,
          start.members.map(({ name }: ChatMember) => name),
        ),
        avatar: start.members[0]?.image,
        createdDate: dayOf(block.createdOn),
        createdBy: block.creatorId,
        lastestMessage: block.messagesList[0]?.message,
      };
      return changeRows(state, rows => [row, ...rows]);
    },
    'screens.conversation.chat.sendNewMessageSuccess': (state, { data, start }: EndAction<MessageDayVO>) => {
      const block = firstOf(data);
      const message = block?.messagesList[0]?.message;
      return message ? withMessage(state, start.conversationId, message, block.createdOn) : state;
    },
    [MESSAGE_ADDED]: (state, { data }: { data: HubMessageVO }) =>
      withMessage(state, data.conversationId, data.message, data.createdOn),
    'screens.conversation.addmember.removeMemberSuccess': (state, { start }: EndAction) =>
      start.isCurUser ? withoutRow(state, start.conversationId) : state,
    'screens.conversation.addmember.updateSubjectSuccess': (state, { start }: EndAction) =>
      changeRows(state, rows =>
        rows.map(row => (row.conversationId === start.conversationId ? { ...row, subject: start.newSubject } : row)),
      ),
  },
  { prefix: 'screens.conversation.list' },
);

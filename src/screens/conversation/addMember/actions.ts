import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { commonView } from '@/core/commonView';
import { defineSlice, type EndAction, emptySlice, operation, type SliceState } from '@/core/store/slice';
import { type ConversationParticipant, withMember, withoutMember } from '../records';

interface AddMemberState extends SliceState {
  participants: ConversationParticipant[];
}

const change = (conversationId: string, action: string, value: string, onSuccess: OnSuccess, onFailure: OnFailure) =>
  ApiService.post(
    `/v3/conversation/${encodeURIComponent(conversationId)}/${action}=${encodeURIComponent(value)}`,
    {},
    onSuccess,
    onFailure,
  );

/** `isCurUser`: the member leaves the conversation. */
const removeMember = (id: string, memberId: string, _isCurUser: boolean, onSuccess: OnSuccess, onFailure: OnFailure) =>
  change(id, 'removemember?memberId', memberId, onSuccess, onFailure);

const updateSubject = (id: string, newSubject: string, onSuccess: OnSuccess, onFailure: OnFailure) =>
  change(id, 'updatesubject?newSubject', newSubject, onSuccess, onFailure);

/** The open chat and the list of conversations follow these changes too. */
export const addMember = defineSlice(
  'screens.conversation.addmember',
  { ...emptySlice(), participants: [] } as AddMemberState,
  {
    loadScreenView: commonView(),
    removeMember: operation(removeMember, {
      args: (conversationId, memberId, isCurUser) => ({ conversationId, memberId, isCurUser }),
      done: (state: AddMemberState, { start }) => ({
        ...state,
        participants: withoutMember(state.participants, start.memberId),
      }),
    }),
    updateSubject: operation(updateSubject, {
      args: (conversationId, newSubject) => ({ conversationId, newSubject }),
    }),
  },
  {
    'screens.conversation.addmember.updateParticipantsSuccess': (state, { data }) => ({ ...state, participants: data }),
    'screens.discover.member.addMemberSuccess': (state, { data }: EndAction<ConversationParticipant>) => ({
      ...state,
      participants: withMember(state.participants, data),
    }),
  },
);

export const updateParticipants = (data: ConversationParticipant[]) => ({
  type: 'screens.conversation.addmember.updateParticipantsSuccess',
  data,
});

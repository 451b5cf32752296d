import { endpoint, post } from '@/core/api/endpoint';
import { commonView } from '@/core/commonView';
import { defineSlice, emptySlice, operation, type SliceState } from '@/core/store/slice';
import { type ConversationParticipant, participantAdded } from '../../shared/broadcasts';
import { participantRemoved, subjectChanged } from '../broadcasts';
import { withMember, withoutMember } from '../records';

interface AddMemberState extends SliceState {
  conversationId: string;
  participants: ConversationParticipant[];
}

const change = (conversationId: string, action: string, value: string) =>
  post(`/v3/conversation/${encodeURIComponent(conversationId)}/${action}=${encodeURIComponent(value)}`, {});

/** With `isCurUser`, the member leaves the conversation. */
const removeMember = endpoint((id: string, memberId: string, _isCurUser: boolean) =>
  change(id, 'removemember?memberId', memberId),
);

const updateSubject = endpoint((id: string, newSubject: string) => change(id, 'updatesubject?newSubject', newSubject));

/** The open chat and the list of conversations get these changes, too. */
export const addMember = defineSlice(
  'screens.conversation.addmember',
  { ...emptySlice(), conversationId: '', participants: [] } as AddMemberState,
  {
    loadScreenView: commonView(),
    removeMember: operation(removeMember, {
      args: (conversationId, memberId, isCurUser) => ({ conversationId, memberId, isCurUser }),
      broadcast: ({ start: { conversationId, memberId, isCurUser } }) =>
        participantRemoved({ conversationId, memberId, isCurUser }),
    }),
    updateSubject: operation(updateSubject, {
      args: (conversationId, newSubject) => ({ conversationId, newSubject }),
      broadcast: ({ start: { conversationId, newSubject } }) => subjectChanged({ conversationId, newSubject }),
    }),
  },
  {
    'screens.conversation.addmember.updateParticipantsSuccess': (state, { data, conversationId }) => ({
      ...state,
      conversationId,
      participants: data,
    }),
    ...participantAdded.handler((state: AddMemberState, { conversationId, participant }) =>
      conversationId === state.conversationId
        ? { ...state, participants: withMember(state.participants, participant) }
        : state,
    ),
    ...participantRemoved.handler((state: AddMemberState, { conversationId, memberId }) =>
      conversationId === state.conversationId
        ? { ...state, participants: withoutMember(state.participants, memberId) }
        : state,
    ),
  },
);

export const updateParticipants = (conversationId: string, data: ConversationParticipant[]) => ({
  type: 'screens.conversation.addmember.updateParticipantsSuccess',
  conversationId,
  data,
});

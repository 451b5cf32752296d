import { CODES } from '../../src/core/AppConstants';
import type { CreatedConversation } from '../../src/screens/conversation/chat/service';
import type {
  ConversationListReply,
  ConversationListVm,
  ConversationRowVO,
} from '../../src/screens/conversation/list/actions';
import type { LoadedConversation, MessageBlockVO, MessageDayVO } from '../../src/screens/conversation/records';
import type { ConversationParticipant, MemberIcon } from '../../src/screens/shared/broadcasts';
import { asInstant, asLongDate, db, nameOf } from '../db';
import { DEMO_SCHOOL_ID } from '../db/people';
import type { Conversation, Member, Message } from '../db/records';
import { ApiError, get, post } from '../router';

/** The members' conversations. `hub.ts` notifies the other devices of new messages. */

const iconOf = (member: Member): MemberIcon => ({ memberName: nameOf(member), memberLogo: member.photo });
const participant = (id: string): ConversationParticipant => {
  const member = db.members.get(id);
  return { memberId: id, memberName: nameOf(member), memberIcon: iconOf(member) };
};

/** Throws if the member doesn't take part in the conversation. */
export function conversationOf(member: Member, id: unknown): Conversation {
  const conversation = db.conversations.get(String(id));
  if (!conversation.memberIds.includes(member.id)) {
    throw new ApiError(CODES.ACCESS_VIOLATION, 'You do not take part in this conversation.');
  }
  return conversation;
}

/** Also throws for a team's chat, because its participants are always the members of the team. */
function requireEditableConversation(member: Member, id: unknown): Conversation {
  const conversation = conversationOf(member, id);
  if (conversation.teamId) throw new ApiError(1, 'Whoever is on the team takes part in its chat.');
  return conversation;
}

const othersIn = ({ memberIds }: Conversation, member: Member) => memberIds.filter(id => id !== member.id);
const messagesIn = ({ id }: Conversation) => db.messages.where(({ conversationId }) => conversationId === id);

/** A conversation without a name has the names of its participants. */
const subjectOf = (conversation: Conversation, member: Member) =>
  conversation.name ||
  othersIn(conversation, member)
    .map(id => nameOf(db.members.get(id)))
    .join(', ') ||
  'Subject';

interface Day extends MessageDayVO {
  conversationList: (MessageBlockVO & { creatorLink: string })[];
}

/** A day with one message. `daysOf` joins the messages of the same day. */
export function dayOf({ id, senderId, text, sentOn }: Message, viewer: Member): Day {
  const sender = db.members.get(senderId);
  const block: Day['conversationList'][number] = {
    createdOn: { dateTime: asInstant(sentOn) },
    creatorId: senderId,
    creatorLink: `/spa/member/${senderId}`,
    creatorName: nameOf(sender),
    creatorIcon: iconOf(sender),
    isFromOther: senderId !== viewer.id,
    messagesList: [{ messageId: String(id), message: text }],
  };
  return { dateStr: asLongDate(sentOn), conversationList: [block] };
}

function daysOf(messages: Message[], viewer: Member): Day[] {
  const days: Day[] = [];
  for (const day of messages.map(message => dayOf(message, viewer))) {
    const last = days.at(-1);
    if (last?.dateStr === day.dateStr) last.conversationList.push(...day.conversationList);
    else days.push(day);
  }
  return days;
}

type Row = ConversationRowVO & { updatedDate: string; unViewed: boolean; participantsCount: number };

function rowOf(conversation: Conversation, member: Member): Row {
  const latest = messagesIn(conversation).at(-1);
  const other = db.members.find(othersIn(conversation, member)[0]);
  const date = latest?.sentOn ?? new Date();
  return {
    conversationId: conversation.id,
    subject: subjectOf(conversation, member),
    avatar: other?.photo ?? '',
    createdDate: date.toLocaleDateString('en-US', { month: 'short', day: 'numeric' }),
    updatedDate: asLongDate(date),
    createdBy: conversation.creatorId,
    unViewed: date > (conversation.readOn.get(member.id) ?? date),
    lastestMessage: latest?.text ?? '',
    participantsCount: conversation.memberIds.length,
  };
}

/** The newest first. */
function listOf(member: Member, text: unknown, top: unknown): ConversationListVm {
  const wanted = String(text ?? '').toLowerCase();
  const found = db.conversations
    .where(
      conversation =>
        conversation.memberIds.includes(member.id) &&
        [subjectOf(conversation, member), ...messagesIn(conversation).map(message => message.text)].some(one =>
          one.toLowerCase().includes(wanted),
        ),
    )
    .sort((one, other) => (messagesIn(other).at(-1)?.id ?? 0) - (messagesIn(one).at(-1)?.id ?? 0));
  return {
    conversationsList: found.slice(0, Number(top) || 10).map(conversation => rowOf(conversation, member)),
    conversationsCount: found.length,
  };
}

/** Each message of a conversation gets a later time than the one before, because the time decides their order. */
function addMessage(conversation: Conversation, sender: Member, text: unknown): Message {
  if (!String(text ?? '').trim()) throw new ApiError(1, 'The message is empty.');
  const latest = messagesIn(conversation).at(-1)?.sentOn.getTime() ?? 0;
  return db.messages.add({
    id: db.messages.nextNumber(),
    conversationId: conversation.id,
    senderId: sender.id,
    text: String(text),
    sentOn: new Date(Math.max(Date.now(), latest + 1)),
  });
}

export const conversation = [
  post(
    '/v3/conversation/list',
    ({ input, requireMember }): ConversationListReply => ({
      listVm: listOf(requireMember(), '', input.top),
    }),
  ),
  get('/v3/conversation/search', ({ input, requireMember }) => listOf(requireMember(), input.text, input.top)),

  get('/v3/conversation/:id/detail', ({ params, input, requireMember }): LoadedConversation => {
    const member = requireMember();
    const shown = conversationOf(member, params.id);
    shown.readOn.set(member.id, new Date());
    const messages = messagesIn(shown);
    return {
      id: shown.id,
      subject: subjectOf(shown, member),
      creatorId: shown.creatorId,
      isConversationMember: true,
      participantsList: othersIn(shown, member).map(participant),
      totalMessagesCount: messages.length,
      messagesDic: daysOf(messages.slice(-(Number(input.top) || 15)), member),
    };
  }),
  get('/v3/conversation/:id/historicalmessages', ({ params, input, requireMember }) => {
    const member = requireMember();
    const older = messagesIn(conversationOf(member, params.id)).filter(({ id }) => id < Number(input.lastMessageId));
    return daysOf(older.slice(-(Number(input.top) || 15)), member);
  }),

  post('/v3/conversation/addnewmessage', ({ input, requireMember }) => {
    const member = requireMember();
    return dayOf(addMessage(conversationOf(member, input.conversationId), member, input.messageText), member);
  }),
  post('/v3/conversation/createconversation', ({ input, requireMember }): CreatedConversation => {
    const member = requireMember();
    const { subject, messageBody, memberList = [] } = input.conversationBasicVo ?? {};
    const others: string[] = memberList.map(({ id }: { id: string }) => db.members.get(id).id);
    const memberIds = [...new Set([member.id, ...others])];
    if (memberIds.length < 2) throw new ApiError(1, 'A conversation needs somebody to talk to.');
    const created = db.conversations.add({
      id: String(db.conversations.nextNumber()),
      networkId: DEMO_SCHOOL_ID,
      name: subject === 'Subject' ? '' : String(subject ?? ''),
      creatorId: member.id,
      memberIds,
      readOn: new Map(),
    });
    const message = addMessage(created, member, messageBody);
    return { conversationId: created.id, messageVo: dayOf(message, member), participantsCount: memberIds.length };
  }),
  post('/v3/conversation/removemessage', ({ input, requireMember }) => {
    const message = db.messages.get(input.messageId);
    if (message.senderId !== requireMember().id) {
      throw new ApiError(CODES.ACCESS_VIOLATION, 'Only who wrote a message may remove it.');
    }
    db.messages.remove(message.id);
  }),

  post('/v3/conversation/:id/remove', ({ params, requireMember }) => {
    const member = requireMember();
    const removed = conversationOf(member, params.id);
    if (removed.creatorId !== member.id) {
      throw new ApiError(CODES.ACCESS_VIOLATION, 'Only who began a conversation may remove it.');
    }
    for (const { id } of messagesIn(removed)) db.messages.remove(id);
    db.conversations.remove(removed.id);
  }),
  post('/v3/conversation/:id/addmember', ({ params, input, requireMember }) => {
    const { memberIds } = requireEditableConversation(requireMember(), params.id);
    const added = participant(String(input.memberId));
    if (!memberIds.includes(added.memberId)) memberIds.push(added.memberId);
    return added;
  }),
  /** The creator can remove others. Everybody can leave. */
  post('/v3/conversation/:id/removemember', ({ params, input, requireMember }) => {
    const member = requireMember();
    const left = requireEditableConversation(member, params.id);
    if (input.memberId !== member.id && left.creatorId !== member.id) {
      throw new ApiError(CODES.ACCESS_VIOLATION, 'Only who began a conversation may take others out of it.');
    }
    left.memberIds = left.memberIds.filter(id => id !== input.memberId);
  }),
  post('/v3/conversation/:id/updatesubject', ({ params, input, requireMember }) => {
    conversationOf(requireMember(), params.id).name = String(input.newSubject ?? '');
  }),
];

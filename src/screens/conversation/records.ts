import type { ConversationParticipant, MemberIcon } from '../shared/broadcasts';

interface MessageVO {
  messageId: string;
  /** The text as markup, with emoji as images. */
  message: string;
}

/** Messages of one sender at one time. */
export interface MessageBlockVO {
  isFromOther?: boolean;
  createdOn: { dateTime: string };
  creatorId: string;
  creatorName?: string;
  creatorIcon?: MemberIcon;
  messagesList: MessageVO[] | null;
}

export interface MessageDayVO {
  dateStr: string;
  conversationList: MessageBlockVO[] | null;
}

export interface ConversationVm {
  id: string;
  subject: string;
  creatorId: string;
  isConversationMember: boolean;
  participantsList: ConversationParticipant[] | null;
}

/** A conversation with its latest messages. */
export interface LoadedConversation extends ConversationVm {
  /** The number of messages on the server. */
  totalMessagesCount: number;
  /** By day, the oldest first. */
  messagesDic: MessageDayVO[] | null;
}

/** The server's value for a conversation without a subject. */
export const NO_SUBJECT = 'Subject';

/** The subject, or the participants' names if there is none. */
export const subjectOf = (subject = '', names: (string | undefined)[] = []): string =>
  subject !== NO_SUBJECT && subject ? subject : names.filter(Boolean).join(', ') || NO_SUBJECT;

export const withoutMember = (participants: ConversationParticipant[], memberId: string) =>
  participants.filter(participant => participant.memberId !== memberId);

export const withMember = (participants: ConversationParticipant[], added: ConversationParticipant) =>
  participants.some(({ memberId }) => memberId === added.memberId) ? participants : [...participants, added];

import { defineBroadcast } from '@/core/store/broadcast';

interface Conversation {
  conversationId: string;
}
/** The member has sent a message. If this began a new conversation, `newChat` has the rest of its row in the list. */
export const messageSent = defineBroadcast<
  Conversation & {
    message: string;
    createdOn: { dateTime: string };
    newChat?: { subject: string; avatar?: string | null; createdBy: string };
  }
>('messageSent');
export const participantRemoved = defineBroadcast<Conversation & { memberId: string; isCurUser: boolean }>(
  'participantRemoved',
);
export const subjectChanged = defineBroadcast<Conversation & { newSubject: string }>('subjectChanged');

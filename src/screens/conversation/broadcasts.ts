import { defineBroadcast } from '@/core/store/broadcast';

interface Conversation {
  conversationId: string;
}
/** The member wrote: a conversation has a newest message. One that has `begun` with it brings the rest of its row. */
export const messageSent = defineBroadcast<
  Conversation & {
    message: string;
    createdOn: { dateTime: string };
    begun?: { subject: string; avatar?: string | null; createdBy: string };
  }
>('messageSent');
export const participantRemoved = defineBroadcast<Conversation & { memberId: string; isCurUser: boolean }>(
  'participantRemoved',
);
export const subjectChanged = defineBroadcast<Conversation & { newSubject: string }>('subjectChanged');

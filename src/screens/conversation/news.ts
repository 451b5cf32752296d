import { news } from '@/core/store/news';

interface Conversation {
  conversationId: string;
}
/** The member wrote: a conversation has a newest message. One that has `begun` with it brings the rest of its row. */
export const messageSent = news<
  Conversation & {
    message: string;
    createdOn: { dateTime: string };
    begun?: { subject: string; avatar?: string | null; createdBy: string };
  }
>('messageSent');
export const participantRemoved = news<Conversation & { memberId: string; isCurUser: boolean }>('participantRemoved');
export const subjectChanged = news<Conversation & { newSubject: string }>('subjectChanged');

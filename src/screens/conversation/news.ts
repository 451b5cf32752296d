import { news } from '@/core/store/news';

interface Conversation {
  conversationId: string;
}
/** The member wrote: a conversation, which may have begun with it, has a newest message. */
export const messageSent = news<Conversation & { message: string; createdOn: { dateTime: string } }>('messageSent');
export const participantRemoved = news<Conversation & { memberId: string; isCurUser: boolean }>('participantRemoved');
export const subjectChanged = news<Conversation & { newSubject: string }>('subjectChanged');

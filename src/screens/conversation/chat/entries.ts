import dayjs from 'dayjs';
import type { HubMessageVO } from '../hubNotices';
import type { MessageDayVO } from '../records';

/** One message as the chat shows it. */
export interface ChatEntry {
  id: string;
  html: string;
  createdOn: string;
  userId: string;
  userName: string;
  userPicture?: string;
}

/** All messages of these days, the oldest first. */
export const entriesOf = (days: MessageDayVO[]): ChatEntry[] =>
  days
    .flatMap(day => day.conversationList ?? [])
    .flatMap(({ createdOn, creatorId, creatorName = '', creatorIcon, messagesList }) =>
      (messagesList ?? []).map(({ messageId, message }) => ({
        id: messageId,
        html: message,
        createdOn: createdOn.dateTime,
        userId: creatorId,
        userName: creatorIcon?.memberName || creatorName,
        userPicture: creatorIcon?.memberLogo,
      })),
    );

export const entryOf = ({ messageId, message, createdOn, fromUserId, ...from }: HubMessageVO): ChatEntry => ({
  id: messageId,
  html: message,
  createdOn: createdOn.dateTime,
  userId: fromUserId,
  userName: from.fromUserIcon?.memberName || from.fromUserName,
  userPicture: from.fromUserIcon?.memberLogo,
});

const isLater = (entry: ChatEntry, other: ChatEntry) => dayjs(entry.createdOn).isAfter(other.createdOn);

/** A message that was added. Without `entry`, the message was removed. */
export interface MessageChange {
  id: string;
  entry?: ChatEntry;
}

/** Removes a message, or inserts it by the server's time. A message that is already there isn't inserted again. */
export function applyChange(entries: ChatEntry[], { id, entry }: MessageChange): ChatEntry[] {
  if (!entry) return entries.filter(one => one.id !== id);
  if (entries.some(one => one.id === id)) return entries;
  const end = entries.findLastIndex(other => !isLater(other, entry)) + 1;
  return [...entries.slice(0, end), entry, ...entries.slice(end)];
}

const TIME_LABEL_GAP = 10 * 60 * 1000;

/** Whether the time is shown above a message: at the beginning, on a new day and after a pause. */
export function showsTime(entry: ChatEntry, older?: ChatEntry): boolean {
  if (!older) return true;
  const [time, before] = [dayjs(entry.createdOn), dayjs(older.createdOn)];
  return time.isValid() && before.isValid() && (!time.isSame(before, 'day') || time.diff(before) > TIME_LABEL_GAP);
}

/** Whether the message before is from the same member and day. Then the name and the picture aren't repeated. */
export const isGroupedWith = (entry: ChatEntry, older?: ChatEntry): boolean =>
  !!older && entry.userId === older.userId && dayjs(entry.createdOn).isSame(older.createdOn, 'day');

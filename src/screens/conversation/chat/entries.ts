import dayjs from 'dayjs';
import type { ConversationVm } from '../records';

/** One message as the chat shows it. */
export interface ChatEntry {
  id: string;
  html: string;
  createdOn: string;
  userId: string;
  userName: string;
  userPicture?: string;
}

/** The newest message first. */
export const entriesOf = (viewModel: ConversationVm): ChatEntry[] =>
  viewModel.messagesDic
    .flatMap(day => day.conversationList)
    .flatMap(({ createdOn, creatorId, creatorName = '', creatorIcon, messagesList }) =>
      messagesList.map(({ messageId, message }) => ({
        id: messageId,
        html: message,
        createdOn: createdOn.dateTime,
        userId: creatorId,
        userName: creatorIcon?.memberName || creatorName,
        userPicture: creatorIcon?.memberLogo,
      })),
    )
    .reverse();

const PAUSE = 10 * 60 * 1000;

/** Whether the time stands above a message: at the beginning, on a new day and after a pause. */
export function hasTime(entry: ChatEntry, older?: ChatEntry): boolean {
  if (!older) return true;
  const [time, before] = [dayjs(entry.createdOn), dayjs(older.createdOn)];
  return time.isValid() && before.isValid() && (!time.isSame(before, 'day') || time.diff(before) > PAUSE);
}

/** Whether a message follows on one of the same member and day: the name and the picture stand at the first one. */
export const continuesRun = (entry: ChatEntry, older?: ChatEntry): boolean =>
  entry.userId === older?.userId && dayjs(entry.createdOn).isSame(older.createdOn, 'day');

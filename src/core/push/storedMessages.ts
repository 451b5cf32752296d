import { PUSH_NOTIFICATION_STORAGE_KEY } from '../AppValues';
import { StorageEngine } from '../storage/StorageEngine';

/** A message that the member has read on this device. */
export interface StoredNotificationMessage {
  id: number | string;
  type: number;
  message: string;
  /** JSON text of the fields that a notification of this type carries. */
  extraData: string;
  addedOn: string;
}

const storage = StorageEngine(PUSH_NOTIFICATION_STORAGE_KEY);
/** Whose messages they are. */
const owner = StorageEngine('PUSH_NOTIFICATION_OWNER');
const ignore = () => {};

/** The read messages, newest first; an empty record when there are none, nothing when they can't be read. */
export const getStoredNotificationMessageList = (): Promise<StoredNotificationMessage[] | object | undefined> =>
  storage.load().catch(() => undefined);

/** Puts a message at the front; an older copy of it goes. */
export function setStoreNotificationMessageData(read: StoredNotificationMessage): void {
  const { id, type, message, extraData, addedOn } = read;
  storage
    .update((stored: StoredNotificationMessage[] | object) => {
      const others = Array.isArray(stored) ? stored.filter(other => other.id !== id) : [];
      return [{ id, type, message, extraData, addedOn }, ...others];
    })
    .catch(ignore);
}

export function setNotificationMessageListData(list: StoredNotificationMessage[]): void {
  storage.save(list).catch(ignore);
}

/** They outlive a sign-out, but are one member's own: another one on this device must not read them. */
export async function deleteMessagesOfOthers(userId: string): Promise<void> {
  const last = await owner.load().catch(ignore);
  if (typeof last === 'string' && last !== userId) await storage.delete().catch(ignore);
  await owner.save(userId).catch(ignore);
}

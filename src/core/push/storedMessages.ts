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
/** The ID of the member whose messages are stored. */
const owner = StorageEngine('PUSH_NOTIFICATION_OWNER');
const ignore = () => {};

/**
 * The messages that the member has read, newest first. Returns an empty object if there are none, and undefined if they
 * can't be read.
 */
export const getStoredNotificationMessageList = (): Promise<StoredNotificationMessage[] | object | undefined> =>
  storage.load().catch(() => undefined);

/** Adds a message at the front, and removes an older copy of it. */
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

/**
 * Deletes the stored messages if they are another member's. They stay after a sign-out, for the member's next sign-in,
 * but nobody else on this device may see them.
 */
export async function deleteMessagesOfOthers(userId: string): Promise<void> {
  const last = await owner.load().catch(ignore);
  if (typeof last === 'string' && last !== userId) await storage.delete().catch(ignore);
  await owner.save(userId).catch(ignore);
}

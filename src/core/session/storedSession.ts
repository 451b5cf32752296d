import { AppConfig } from '../AppConfig';
import { StorageEngine } from '../storage/StorageEngine';
import { isGuest } from './isLoggedIn';
import type { SessionRecord } from './session';

/** Stores the session between runs. On phones it is in the system's secure store, because it contains tokens. */
export const storedSession = () => StorageEngine(AppConfig.SESSION_STORAGE_KEY, { secure: true });

/**
 * Loads the session at the start of the app. Older versions also stored guests: these are deleted, because their tokens
 * have expired.
 */
export async function loadSession(): Promise<Partial<SessionRecord>> {
  let session = {};
  await storedSession().update(stored => {
    if (isGuest(stored.userId)) return undefined;
    session = stored;
    return stored;
  });
  return session;
}

/** Messages that the member has entered in chats, but not sent yet. */
export const chatDrafts = StorageEngine('CHAT_DRAFTS');

/**
 * The order of the payment that was begun last, and the pages that follow it. The payment site may return to a new tab,
 * or to an app that was closed meanwhile.
 */
export const begunPayment = StorageEngine('PAYMENT');

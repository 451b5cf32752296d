import { AppConfig } from '../AppConfig';
import { StorageEngine } from '../storage/StorageEngine';
import { isGuest } from './isLoggedIn';
import type { SessionRecord } from './session';

/** Where the session is kept between runs. It holds tokens, so phones keep it in the system's secure store. */
export const sessionStorage = () => StorageEngine(AppConfig.SESSION_STORAGE_KEY, { secure: true });

/** The session that the app starts with. Older versions kept guests, too, whose sign-in has run out since. */
export async function loadSession(): Promise<Partial<SessionRecord>> {
  let session = {};
  await sessionStorage().update(stored => {
    if (isGuest(stored.userId)) return undefined;
    session = stored;
    return stored;
  });
  return session;
}

/** What the member has typed into chats and not sent yet. */
export const chatDrafts = StorageEngine('CHAT_DRAFTS');

/**
 * The order of the payment that was begun last, and the pages that follow it. The payment site may return to a new tab,
 * or to an app that was closed meanwhile.
 */
export const begunPayment = StorageEngine('PAYMENT');

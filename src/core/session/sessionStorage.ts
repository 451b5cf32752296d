import { AppConfig } from '../AppConfig';
import { StorageEngine } from '../storage/StorageEngine';

/** Where the session is kept between runs. It holds tokens, so phones keep it in the system's secure store. */
export const sessionStorage = () => StorageEngine(AppConfig.SESSION_STORAGE_KEY, { secure: true });

/** What the member has typed into chats and not sent yet. */
export const chatDrafts = StorageEngine('CHAT_DRAFTS');

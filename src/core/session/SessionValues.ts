import { AppConfig } from '../AppConfig';
import { StoreManager } from '../store/StoreManager';
import type { SessionRecord } from './session';

/** Session fields that hold the address of a web page, and the page that is used until the server sends an address. */
const SITE_PAGES: Partial<Record<keyof SessionRecord, string>> = {
  currentContentUrl: '/spa/portal/home',
  appVideoUrl: '/ads/dsframe.html',
};

/** Reads single fields of the current session, for code that isn't connected to the store. */
export const SessionValues = {
  get<Name extends keyof SessionRecord>(name: Name): SessionRecord[Name] {
    const page = SITE_PAGES[name];
    const value = StoreManager.getStore().getState().session[name];
    return value ?? ((page && AppConfig.SITE_BASE + page) as SessionRecord[Name]);
  },
};

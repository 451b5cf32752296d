import { AppConfig } from '../AppConfig';
import { StoreManager } from '../store/StoreManager';
import type { SessionRecord } from './session';

/** Pages of the web site whose address stands in a field until the server names another one. */
const SITE_PAGES: Partial<Record<keyof SessionRecord, string>> = {
  currentContentUrl: '/spa/portal/home',
  appVideoUrl: '/ads/dsframe.html',
};

/** Single fields of the live session, for whoever isn't connected to the store. */
export const SessionValues = {
  get<Name extends keyof SessionRecord>(name: Name): SessionRecord[Name] {
    const page = SITE_PAGES[name];
    const value = StoreManager.getStore().getState().session[name];
    return value ?? ((page && AppConfig.SITE_BASE + page) as SessionRecord[Name]);
  },
};

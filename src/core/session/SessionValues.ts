import { AppConfig } from '../AppConfig';
import { StoreManager } from '../store/StoreManager';
import type { SessionRecord } from './session';

/**
 * Reads and writes single fields of the live session without an action:
 * connected screens see a write at the next change of the store.
 */
export const SessionValues = {
  get<Name extends keyof SessionRecord>(name: Name): SessionRecord[Name] {
    const value = StoreManager.getStore().getState().session[name];
    if (name === 'currentContentUrl') return (value ?? `${AppConfig.SITE_BASE}/spa/portal/home`) as SessionRecord[Name];
    return value;
  },
  set<Name extends keyof SessionRecord>(name: Name, value: SessionRecord[Name]): void {
    StoreManager.getStore().getState().session[name] = value;
  },
};

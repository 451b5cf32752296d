/** Undefined in old browsers, and on pages without https. */
const { locks } = navigator as { locks?: LockManager };

export const browserTabs = {
  isStorageShared: true,
  withLock: async <Result>(name: string, work: () => Promise<Result>): Promise<Result> =>
    locks ? locks.request(name, work) : work(),
  ifUnlocked: async (name: string, work: () => Promise<void>): Promise<void> =>
    locks ? locks.request(name, { ifAvailable: true }, async lock => (lock ? work() : undefined)) : work(),
  onStorageChange(key: string, listener: () => void): void {
    addEventListener('storage', event => (event.key ?? key) === key && listener());
    // A page that the browser had suspended has missed these events.
    document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && listener());
  },
};

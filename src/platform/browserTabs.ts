/** The windows of a browser share what is stored. An app on a phone has it for itself. */
export const browserTabs = {
  isStorageShared: false,
  /** Of all windows one works at a time. */
  withLock: <Result>(_name: string, work: () => Promise<Result>): Promise<Result> => work(),
  /** Leaves the work to the window that is at it already. */
  ifUnlocked: (_name: string, work: () => Promise<void>): Promise<void> => work(),
  /** Runs when another window has changed what is stored under a key, or may have. */
  onStorageChange(_key: string, _listener: () => void): void {},
};

export interface CrashReporter {
  /** Who uses the app, for the reports of this run. */
  setUserId(userId: string): void;
  setAttribute(name: string, value: string): void;
  /** A fault that was caught: the app goes on. */
  report(fault: unknown): void;
}

/** This build has no vendor for crash reports: the console has them. A vendor's driver goes here. */
export const crashReporter: CrashReporter = {
  setUserId() {},
  setAttribute() {},
  report: fault => console.error(fault),
};

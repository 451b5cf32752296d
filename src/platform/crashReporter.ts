export interface CrashReporter {
  /** Adds the user's ID to all later reports of this run. */
  setUserId(userId: string): void;
  setAttribute(name: string, value: string): void;
  /** For errors that were caught, so that the app keeps running. */
  report(fault: unknown): void;
}

/** This build has no vendor for crash reports, so errors go to the console. A vendor's driver goes here. */
export const crashReporter: CrashReporter = {
  setUserId() {},
  setAttribute() {},
  report: fault => console.error(fault),
};

/**
 * Sends errors to the app's developers. No setting switches this on: a real service reports as soon as it is here. The
 * vendor's package must also report crashes of native code, because the app can't catch them.
 */
export interface CrashReporter {
  /** Adds the user's ID to all later reports of this run. */
  setUserId(userId: string): void;
  setAttribute(name: string, value: string): void;
  /** For errors that were caught, so that the app keeps running. */
  report(fault: unknown): void;
}

/** Stands in for a vendor's package, and writes the errors to the console. */
export const crashReporter: CrashReporter = {
  setUserId() {},
  setAttribute() {},
  report: fault => console.error(fault),
};

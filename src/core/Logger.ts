import { crashReporter } from '@/platform/crashReporter';

/** Reports errors: to the console in development, otherwise to the crash reporter. */
export const Logger = {
  log(message: unknown): void {
    if (__DEV__) console.log(message);
  },
  /** Reports a caught error. In spite of its name, it throws nothing. */
  throw(fault: unknown): void {
    if (__DEV__) console.error(fault);
    else crashReporter.report(fault);
  },
  /** Runs `work`. If it throws, reports the error and returns false, so that the caller can continue. */
  guard(work: () => void): boolean {
    try {
      work();
      return true;
    } catch (fault) {
      Logger.throw(fault);
      return false;
    }
  },
};

import { crashReporter } from '@/platform/crashReporter';

/** Where faults and messages for developers go: the console while developing, the crash reporter else. */
export const Logger = {
  log(message: unknown): void {
    if (__DEV__) console.log(message);
  },
  /** Reports what was caught; it raises nothing. */
  throw(fault: unknown): void {
    if (__DEV__) console.error(fault);
    else crashReporter.report(fault);
  },
  /** Runs what must not stop the rest; whether it went well. */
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

import { FEED_BACK_HELPER_STORAGE_KEY } from '@/core/AppValues';
import { StorageEngine } from '@/core/storage/StorageEngine';

interface AppOpenCounters {
  appOpenTimes: number;
  firstAppOpenDateTime: string | null;
}

const storage = StorageEngine(FEED_BACK_HELPER_STORAGE_KEY);

/** Counts the app's starts on this device, for all users together. */
class AppOpenCounter {
  private counters: AppOpenCounters = { appOpenTimes: 0, firstAppOpenDateTime: null };

  get appOpenTimes(): number {
    return this.counters.appOpenTimes;
  }

  get firstOpenDate(): string | null {
    return this.counters.firstAppOpenDateTime;
  }

  /** Adds one start to the stored count. If the device can't read the count now, it stays as it is. */
  async log(): Promise<void> {
    try {
      await storage.update(this.count);
    } catch (fault) {
      // An invalid text would fail at every start, so begin a new count.
      if (fault instanceof SyntaxError) await storage.save(this.count({})).catch(() => {});
    }
  }

  private count = ({ appOpenTimes, firstAppOpenDateTime }: Partial<AppOpenCounters>) => {
    this.counters = {
      appOpenTimes: (appOpenTimes ?? 0) + 1,
      firstAppOpenDateTime: firstAppOpenDateTime ?? new Date().toISOString(),
    };
    return this.counters;
  };
}

export const AppFeedbackHelper = new AppOpenCounter();

import { FEED_BACK_HELPER_STORAGE_KEY } from '@/core/AppValues';
import { StorageEngine } from '@/core/storage/StorageEngine';

interface AppOpenCounters {
  appOpenTimes: number;
  firstAppOpenDateTime: string | null;
}

const storage = StorageEngine(FEED_BACK_HELPER_STORAGE_KEY);

/** Counts the app's starts on this device, whoever is signed in. */
class AppOpenCounter {
  private counters: AppOpenCounters = { appOpenTimes: 0, firstAppOpenDateTime: null };

  get appOpenTimes(): number {
    return this.counters.appOpenTimes;
  }

  get firstOpenDate(): string | null {
    return this.counters.firstAppOpenDateTime;
  }

  /** Counts one start on top of the stored ones. What the device can't read now stays as it is for the next start. */
  async log(): Promise<void> {
    try {
      await storage.update(this.count);
    } catch (fault) {
      // A broken text would never be read again.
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

import { FEED_BACK_HELPER_STORAGE_KEY } from '@/core/AppValues';
import { StorageEngine } from '@/core/storage/StorageEngine';

interface AppOpenCounters {
  appOpenTimes: number;
  firstAppOpenDateTime: string | null;
}

const RETRY = 3000;
const storage = StorageEngine(FEED_BACK_HELPER_STORAGE_KEY);

/** Counts the app's starts on this device, whoever is signed in. */
class AppOpenCounter {
  private counters: AppOpenCounters = { appOpenTimes: 0, firstAppOpenDateTime: null };
  private isLoading = true;

  constructor() {
    this.load();
  }

  get appOpenTimes(): number {
    return this.counters.appOpenTimes;
  }

  get firstOpenDate(): string | null {
    return this.counters.firstAppOpenDateTime;
  }

  /** Counts one start, on top of the stored ones: while they are being read it waits. */
  log(): void {
    if (this.isLoading) setTimeout(() => this.log(), RETRY);
    else this.internalLog();
  }

  private internalLog(): void {
    this.counters = {
      appOpenTimes: this.appOpenTimes + 1,
      firstAppOpenDateTime: this.firstOpenDate ?? new Date().toISOString(),
    };
    storage.save(this.counters).catch(() => {});
  }

  private async load(): Promise<void> {
    const stored = await storage.load().catch(() => null);
    this.counters = {
      appOpenTimes: stored?.appOpenTimes ?? 0,
      firstAppOpenDateTime: stored?.firstAppOpenDateTime ?? null,
    };
    this.isLoading = false;
  }
}

export const AppFeedbackHelper = new AppOpenCounter();

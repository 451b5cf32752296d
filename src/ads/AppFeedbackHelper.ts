import { FEED_BACK_HELPER_STORAGE_KEY } from '@/core/AppConstants';
import { StorageEngine } from '@/core/storage/StorageEngine';

const storage = StorageEngine(FEED_BACK_HELPER_STORAGE_KEY);

/** Counts the app's starts on this device, from which the rating prompt tells whether to ask. */
export const AppFeedbackHelper = {
  async log(): Promise<void> {
    const { appOpenTimes, firstAppOpenDateTime } = await storage.load().catch(() => ({}));
    const counters = {
      appOpenTimes: (appOpenTimes ?? 0) + 1,
      firstAppOpenDateTime: firstAppOpenDateTime ?? new Date().toISOString(),
    };
    await storage.save(counters).catch(() => {});
  },
};

import { links } from './links';

let isDownloaded = false;

/** In milliseconds. Who comes back sooner, as from a photo or a payment, goes on with what they were doing. */
const LONG_ABSENCE = 10 * 60_000;

/**
 * Runs whenever the app comes back to the front: looks for newer code of the app, and starts what an earlier return
 * has downloaded. The store's builds alone can do this.
 */
export async function updateOnReturn(absence: number): Promise<void> {
  if (__DEV__) return;
  const Updates = require('expo-updates') as typeof import('expo-updates');
  if (!Updates.isEnabled) return;
  try {
    if (isDownloaded) {
      // The link that has opened the app would do so once more: then the next start brings the newer code.
      if (absence > LONG_ABSENCE && !(await links.getInitial())) await Updates.reloadAsync();
    } else if ((await Updates.checkForUpdateAsync()).isAvailable) {
      await Updates.fetchUpdateAsync();
      isDownloaded = true;
    }
  } catch {
    // Without a connection the next return tries again.
  }
}

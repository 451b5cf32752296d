import { links } from './links';

let isDownloaded = false;

/** In milliseconds. Who comes back sooner, as from a photo or a payment, goes on with what they were doing. */
const LONG_ABSENCE = 10 * 60_000;
/** A link that has led back arrives a moment after the return. */
const LINK_DELAY = 500;
const FRESH_LINK = 5000;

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
      if (absence <= LONG_ABSENCE) return;
      await new Promise(resolve => setTimeout(resolve, LINK_DELAY));
      // What a link has just opened would be gone, and the one that has started the app would open once more: then the
      // next start brings the newer code.
      if (Date.now() - links.cameAt > FRESH_LINK && !(await links.getInitial())) await Updates.reloadAsync();
    } else if ((await Updates.checkForUpdateAsync()).isAvailable) {
      await Updates.fetchUpdateAsync();
      isDownloaded = true;
    }
  } catch {
    // Without a connection the next return tries again.
  }
}

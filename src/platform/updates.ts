import { links } from './links';

let isDownloaded = false;

/** In milliseconds. Who comes back sooner, as from a photo or a payment, goes on with what they were doing. */
const LONG_ABSENCE = 10 * 60_000;
/** A link that has led back arrives a moment after the return. */
const LINK_DELAY = 500;
const FRESH_LINK = 5000;

const updates = () => require('expo-updates') as typeof import('expo-updates');

/**
 * Runs whenever the app comes back to the front: looks for newer code of the app, and starts what an earlier return
 * has downloaded. The store's builds alone can do this. The app goes on once it is sure that it doesn't restart, which
 * would cut off what it asks the server for.
 */
export function updateOnResume(absence: () => number, goOn: () => void): void {
  if (isDownloaded && absence() > LONG_ABSENCE) {
    restart(absence)
      .catch(() => false)
      .then(isRestarting => isRestarting || goOn());
  } else {
    goOn();
    // Without a connection the next return tries again.
    if (!__DEV__ && !isDownloaded) download().catch(() => {});
  }
}

async function restart(absence: () => number): Promise<boolean> {
  await new Promise(resolve => setTimeout(resolve, LINK_DELAY));
  // What a link has just opened would be gone, and the one that has started the app would open once more: then the next
  // start brings the newer code.
  const isLinked = Date.now() - links.cameAt < FRESH_LINK || (await links.getInitial());
  if (isLinked || absence() <= LONG_ABSENCE) return false;
  await updates().reloadAsync();
  return true;
}

async function download(): Promise<void> {
  const { isEnabled, checkForUpdateAsync, fetchUpdateAsync } = updates();
  if (!isEnabled || !(await checkForUpdateAsync()).isAvailable) return;
  await fetchUpdateAsync();
  isDownloaded = true;
}

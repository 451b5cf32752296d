import { links } from './links';

let isDownloaded = false;

/** In milliseconds. A restart must not interrupt users who come back soon, for example from a photo or a payment. */
const LONG_ABSENCE = 10 * 60_000;
/** In milliseconds. If a link has opened the app, the link arrives a moment after the app's return. */
const LINK_DELAY = 500;
const FRESH_LINK = 5000;

const updates = () => require('expo-updates') as typeof import('expo-updates');

/**
 * Called whenever the app returns to the foreground. Downloads newer code of the app, or restarts the app with the code
 * that was downloaded at an earlier return. This only works in builds from a store.
 *
 * Calls `onNoRestart` once it is certain that the app doesn't restart. A restart would cut off the app's requests.
 */
export function updateOnResume(absence: () => number, onNoRestart: () => void): void {
  if (isDownloaded && absence() > LONG_ABSENCE) {
    restart(absence)
      .catch(() => false)
      .then(isRestarting => isRestarting || onNoRestart());
  } else {
    onNoRestart();
    // If this fails, for example without a connection, the next return tries again.
    if (!__DEV__ && !isDownloaded) download().catch(() => {});
  }
}

async function restart(absence: () => number): Promise<boolean> {
  await new Promise(resolve => setTimeout(resolve, LINK_DELAY));
  // A restart would close the page that a link has just opened, and would open the link again that has started the app.
  // Without a restart, the next start of the app uses the new code.
  const isLinked = Date.now() - links.lastLinkAt < FRESH_LINK || (await links.getInitial());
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

import { Linking, Platform } from 'react-native';

const OPENED = /^(https?|mailto|tel|itms-apps|market):/i;

/**
 * In milliseconds. A second call for the same page within this time is a double tap. The query may differ, because each
 * tap may get a new ticket.
 */
const DOUBLE_TAP_TIME = 400;
let last = { page: '', at: 0 };

/**
 * In milliseconds. A page replaces the app only after this time. If the tap also closes a dialog, the app first takes a
 * step back in the browser's history, and that would stop the loading of the page.
 */
const DIALOG_CLOSE_TIME = 300;

/** Returns false if the browser has opened no window. */
function openWindow(url: string): boolean {
  // With `noopener`, `window.open` doesn't tell whether it has worked.
  const opened = window.open(url, '_blank');
  // Otherwise the opened page could send the app's window to another address.
  if (opened) opened.opener = null;
  return !!opened;
}

/**
 * Opens an address in the system's browser, or in the app for mail, phone calls or the store. Other kinds of addresses
 * are ignored. Returns false if nothing has opened.
 *
 * Browsers may block a window that doesn't open right at the tap, for example after a reply of the server. Set
 * `isAfterResponse` then, so that the result tells whether the window was blocked. But if no window opens right at the
 * tap, the browser never opens any, as inside some other apps. The page then replaces the app.
 */
export async function openExternal(address?: string | null, isAfterResponse = false): Promise<boolean> {
  const url = address?.trim() ?? '';
  if (!OPENED.test(url)) return false;
  const now = { page: url.split('?')[0]!, at: Date.now() };
  if (now.page === last.page && now.at - last.at < DOUBLE_TAP_TIME) return true;
  last = now;
  try {
    if (Platform.OS !== 'web') await Linking.openURL(url);
    else if (!/^https?:/i.test(url)) window.location.assign(url);
    // The browser handles a second tap only after the window has opened, which may take longer than a double tap.
    else if (openWindow(url)) now.at = Date.now();
    else if (isAfterResponse) throw new Error('The browser has blocked the window');
    else setTimeout(() => window.location.assign(url), DIALOG_CLOSE_TIME);
    return true;
  } catch {
    last = { page: '', at: 0 };
    return false;
  }
}

import { Linking, Platform } from 'react-native';

const OPENED = /^(https?|mailto|tel|itms-apps|market):/i;

/**
 * In milliseconds. A second call for the same page within this time is a double tap. The query may differ, because each
 * tap may get a new ticket.
 */
const DOUBLE_TAP_TIME = 400;
let last = { page: '', at: 0 };

/**
 * Opens an address in the system's browser, or in the app for mail, phone calls or the store. Other kinds of addresses
 * are ignored. Returns false if nothing has opened.
 *
 * Browsers may block a window that doesn't open right at the tap, for example after a reply of the server. Set
 * `isAfterResponse` then, so that the result tells whether the window was blocked.
 */
export async function openExternal(address?: string | null, isAfterResponse = false): Promise<boolean> {
  const url = address?.trim() ?? '';
  if (!OPENED.test(url)) return false;
  const now = { page: url.split('?')[0]!, at: Date.now() };
  if (now.page === last.page && now.at - last.at < DOUBLE_TAP_TIME) return true;
  last = now;
  try {
    if (Platform.OS !== 'web') await Linking.openURL(url);
    // With `noopener`, `window.open` doesn't tell whether it has worked.
    else if (isAfterResponse && /^https?:/i.test(url)) window.open(url, '_blank')!.opener = null;
    else if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else window.location.assign(url);
    return true;
  } catch {
    last = { page: '', at: 0 };
    return false;
  }
}

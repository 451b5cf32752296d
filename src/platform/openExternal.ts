import { Linking, Platform } from 'react-native';

const OPENED = /^(https?|mailto|tel|itms-apps|market):/i;

/** The second half of a double tap asks for the same page this soon, maybe with another ticket. */
const SOON = 400;
let last = { page: '', at: 0 };

/**
 * Opens an address in the system's browser or the app made for it; any other kind of address is ignored. Late, such as
 * after an answer of the server, a browser may open none any more: the caller hears of it.
 */
export async function openExternal(address?: string | null, isAfterResponse = false): Promise<boolean> {
  const url = address?.trim() ?? '';
  if (!OPENED.test(url)) return false;
  const now = { page: url.split('?')[0]!, at: Date.now() };
  if (now.page === last.page && now.at - last.at < SOON) return true;
  last = now;
  try {
    if (Platform.OS !== 'web') await Linking.openURL(url);
    // With `noopener` nobody is told.
    else if (isAfterResponse && /^https?:/i.test(url)) window.open(url, '_blank')!.opener = null;
    else if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else window.location.assign(url);
    return true;
  } catch {
    last = { page: '', at: 0 };
    return false;
  }
}

import { Linking, Platform } from 'react-native';

const OPENED = /^(https?|mailto|tel|itms-apps|market):/i;

/** Opens an address in the system's browser or the app made for it; any other kind of address is ignored. */
export async function openExternal(address?: string | null): Promise<boolean> {
  const url = address?.trim() ?? '';
  if (!OPENED.test(url)) return false;
  try {
    if (Platform.OS !== 'web') await Linking.openURL(url);
    else if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else window.location.assign(url);
    return true;
  } catch {
    return false;
  }
}

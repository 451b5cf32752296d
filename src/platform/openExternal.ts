import { Linking, Platform } from 'react-native';

const OPENED = /^(https?|mailto|tel|itms-apps|market):/i;

/** Opens an address in the system's browser or the app made for it; any other kind of address is ignored. */
export async function openExternal(address?: string | null): Promise<boolean> {
  if (!address || !OPENED.test(address.trim())) return false;
  try {
    if (Platform.OS === 'web') return Boolean(window.open(address, '_blank', 'noopener') ?? true);
    await Linking.openURL(address);
    return true;
  } catch {
    return false;
  }
}

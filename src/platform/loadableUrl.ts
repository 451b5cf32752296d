import { Platform } from 'react-native';

/**
 * Changes `http` to `https` where `http` is blocked: in release builds on phones, and on web pages with `https`. Most
 * sites support both.
 */
export const loadableUrl = (address: string): string =>
  (Platform.OS === 'web' ? window.location.protocol === 'https:' : !__DEV__)
    ? address.replace(/^http:/i, 'https:')
    : address;

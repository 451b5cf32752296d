import { Platform } from 'react-native';

/**
 * Release builds on phones load nothing by plain `http`, nor does a browser's page that came by `https`. Most sites are
 * there by `https` as well.
 */
export const loadableUrl = (address: string): string =>
  (Platform.OS === 'web' ? window.location.protocol === 'https:' : !__DEV__)
    ? address.replace(/^http:/i, 'https:')
    : address;

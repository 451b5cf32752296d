import { Platform } from 'react-native';

/** Release builds load nothing by plain `http` on phones; a picture is there by `https` as well. */
export const pictureAddress = (address: string): string =>
  __DEV__ || Platform.OS === 'web' ? address : address.replace(/^http:/i, 'https:');

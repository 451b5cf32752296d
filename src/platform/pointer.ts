import { Platform } from 'react-native';

/** True in browsers that are used by touch, as on phones and tablets. */
export const isTouchBrowser = Platform.OS === 'web' && matchMedia('(pointer: coarse)').matches;

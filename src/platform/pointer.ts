import { Platform } from 'react-native';

/** True in browsers that are used by touch, as on phones and tablets. */
export const isTouchBrowser = Platform.OS === 'web' && matchMedia('(pointer: coarse)').matches;

/** False if the user has a mouse, because nobody can pull a page down with it. */
export const canPullPages = Platform.OS !== 'web' || isTouchBrowser;

import { Platform } from 'react-native';

/** Whether whoever uses the browser points with a finger, as on phones and tablets. */
export const pointsByFinger = Platform.OS === 'web' && matchMedia('(pointer: coarse)').matches;

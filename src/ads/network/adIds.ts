import { Platform } from 'react-native';
import { type AdIds, AppConfig } from '@/core/AppConfig';

/** The names under which the vendors know this app and its places for ads. */
export const adIds = (): AdIds => AppConfig.AD_UNITS?.[Platform.OS === 'ios' ? 'ios' : 'android'] ?? {};

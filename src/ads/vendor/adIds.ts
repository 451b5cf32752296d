import { Platform } from 'react-native';
import { type AdIds, AppConfig } from '@/core/AppConfig';

/** The vendors' IDs for this app and for its ad places. */
export const adIds = (): AdIds => AppConfig.AD_UNITS?.[Platform.OS === 'ios' ? 'ios' : 'android'] ?? {};

import { Platform } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { preferences } from '@/platform/preferences';

let isStarted = false;

/**
 * The full-screen ads. No ad vendor is part of this build, so none loads or shows, whatever `APP_ADS_TYPE` names;
 * what waits for an ad goes on at once.
 */
export const AdsManager = {
  /** Puts the interstitial before team pages, and tells the app's native side its app-open ad unit. */
  init(): void {
    if (isStarted) return;
    isStarted = true;
    NavigationService.setTeamPageGate(AdsManager.showInterstitial);
    const platform = Platform.OS === 'ios' ? 'IOS' : 'ANDROID';
    preferences.set('QVR_SETTING', `QVR_APP_OPEN_AD_ID_${platform}`, AppConfig.AD_UNITS);
  },
  preloadRewardAndInterstitial(): void {},
  preoloadAppOpenAd(): void {},
  showFloatAds(): void {},
  showAppOpenAd(): void {},
  /** Runs `onDone` once the ad is over; without one, at once. */
  showInterstitial(onDone?: () => void): void {
    onDone?.();
  },
};

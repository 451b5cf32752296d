import { Platform } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ADS_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SessionValues } from '@/core/session/SessionValues';
import { AmazonPublisherServices, AppLovin } from '@/platform/adNetworks';
import { preferences } from '@/platform/preferences';
import { LoadAmazonResponseForInterstitial } from './vendor/AppLovinAmazonBridge';
import { adIds } from './vendor/adIds';
import { PreparedAd } from './vendor/PreparedAd';

/** Before a team's page opens, the app checks up to this many times whether an ad has loaded. */
const CHECKS = 6;
/** The time between two checks, in milliseconds. */
const INTERVAL = 500;

/** False without the vendor's key, because then there are no ads to load or to wait for. */
const isAppLovin = () => AppConfig.APP_ADS_TYPE === ADS_TYPE.FREESTAR && Boolean(adIds().sdkKey);
const mayShowAds = () => SessionValues.get('showAds') && !SessionValues.get('isAdminInAnyNetwork');

/** Full-screen ads: before a team's page opens, and when the app returns to the foreground. */
export class AdController {
  private _isInited = false;
  /** True when the vendor that `isAppLovin` checks for has started. */
  _freestar_inited = false;
  private _interstitialPreloaded = false;
  private _onInterstitialDoneCallback?: () => void;
  private readonly interstitial = new PreparedAd(
    AppLovin.InterstitialAd,
    () => adIds().interstitial ?? '',
    LoadAmazonResponseForInterstitial,
    () => this._onInterstitialDoneCallback?.(),
  );
  private readonly appOpenAd = new PreparedAd(AppLovin.AppOpenAd, () => adIds().appOpen ?? '');

  /** Starts the ad vendor of this build. Also stores the ad unit for app-open ads, because native code reads it. */
  readonly init = (): void => {
    if (this._isInited) return;
    this._isInited = true;
    NavigationService.setTeamPageGate(this.showInterstitial);
    this.initAdSdk();
  };

  private initAdSdk(): void {
    const { amazonAppKey = '', sdkKey = '', adMobAppOpen = '' } = adIds();
    if (amazonAppKey && AppConfig.APP_ADS_TYPE === ADS_TYPE.DFPAMAZON)
      AmazonPublisherServices.initAPSSdk(amazonAppKey, false);
    if (isAppLovin()) {
      AppLovin.initialize(sdkKey, `https://${AppConfig.SITE_DOMAIN}/spa/portal/privacypolicy`).then(
        () => {
          this._freestar_inited = true;
        },
        () => {}, // The app shows no ads until its next start.
      );
    }
    const platform = Platform.OS === 'ios' ? 'IOS' : 'ANDROID';
    preferences.set('QVR_SETTING', `QVR_APP_OPEN_AD_ID_${platform}`, adMobAppOpen);
  }

  preloadRewardAndInterstitial(): void {
    if (!mayShowAds() || !isAppLovin() || !this._freestar_inited || this._interstitialPreloaded) return;
    this.prepareInterstitial();
  }

  preloadAppOpenAd(): void {
    if (mayShowAds() && isAppLovin() && this._freestar_inited) this.appOpenAd.prepare();
  }

  showAppOpenAd(): void {
    if (mayShowAds() && isAppLovin() && this._freestar_inited) this.appOpenAd.show();
  }

  /**
   * Calls `onDone` when the ad is tapped or closed, or at once if there are no ads. Waits a moment for an ad that is
   * still loading.
   */
  readonly showInterstitial = async (onDone: () => void = () => {}): Promise<void> => {
    this._onInterstitialDoneCallback = onDone;
    if (!mayShowAds() || !isAppLovin() || !adIds().interstitial) return onDone();
    for (let check = 1; !this.interstitial.hasLoaded; check++) {
      if (check === CHECKS) {
        this._onInterstitialDoneCallback = undefined;
        this.prepareInterstitial();
        return onDone();
      }
      await new Promise(resolve => setTimeout(resolve, INTERVAL));
    }
    if (!(await this.interstitial.show())) onDone();
  };

  private prepareInterstitial(): void {
    this._interstitialPreloaded = true;
    this.interstitial.prepare();
  }
}

export const AdsManager = new AdController();

import { Platform } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { ADS_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { SessionValues } from '@/core/session/SessionValues';
import { AmazonPublisherServices, AppLovin } from '@/platform/adNetworks';
import { preferences } from '@/platform/preferences';
import { LoadAmazonResponseForInterstitial } from './network/AppLovinAmazonBridge';
import { adIds } from './network/adIds';
import { PreparedAd } from './network/PreparedAd';

/** How often and how long apart a team's page asks whether an interstitial has come. */
const CHECKS = 6;
const INTERVAL = 500;

/** Without the vendor's key there is no ad to load or to wait for. */
const isAppLovin = () => AppConfig.APP_ADS_TYPE === ADS_TYPE.FREESTAR && Boolean(adIds().sdkKey);
const mayShowAds = () => SessionValues.get('showAds') && !SessionValues.get('isAdminInAnyNetwork');

/** The ads that fill the screen: on the way to a team's page, and when the app comes back to the front. */
export class AdController {
  private _isInited = false;
  /** The vendor whose ads `isAppLovin` stands for is ready for this run. */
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

  /** Starts the vendor that the build names, and tells the app's native side its app-open ad unit. */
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
        () => {}, // This run goes on without ads.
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

  /** Runs `onDone` once the ad is over; without one, at once. An ad that is still to come is waited for a moment. */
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

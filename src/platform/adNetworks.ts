import { showVendorPage } from './vendorPages';

/**
 * Ads. The setting `APP_ADS_TYPE` chooses the vendor: for `freestar`, the app initializes `AppLovin`, and for `dfpamazon`
 * `AmazonPublisherServices`. With other values there are no ads. `AD_UNITS` contains the vendors' keys and the IDs of the
 * ad places. The real packages load and show the full-screen ads here, and all other ads in `ads/vendor/vendorViews.tsx`.
 *
 * This stands in for the packages. An ad is always available, and the app draws a plain picture for it.
 */

type AdEvent = 'loaded' | 'loadFailed' | 'clicked' | 'displayFailed' | 'hidden';

export class FullScreenAds {
  private readonly handlers = new Map<AdEvent, () => void>();
  private readonly ready = new Set<string>();

  /** Each event has one handler. A new one replaces it. */
  on(event: AdEvent, handler: () => void): void {
    this.handlers.set(event, handler);
  }
  loadAd(adUnit: string): void {
    this.ready.add(adUnit);
    setTimeout(() => this.emit('loaded'), 0);
  }
  isAdReady = async (adUnit: string): Promise<boolean> => this.ready.has(adUnit);
  showAd(adUnit: string): void {
    this.ready.delete(adUnit);
    const isShown = showVendorPage({
      kind: 'ad',
      onUse: () => this.emit('clicked'),
      onClose: () => this.emit('hidden'),
    });
    if (!isShown) this.emit('displayFailed');
  }
  private emit(event: AdEvent): void {
    this.handlers.get(event)?.();
  }
}

export const AppLovin = {
  initialize: async (_sdkKey: string, _privacyPolicyUrl: string): Promise<void> => {},
  InterstitialAd: new FullScreenAds(),
  AppOpenAd: new FullScreenAds(),
};

export const AmazonPublisherServices = { initAPSSdk: (_appKey: string, _isTest: boolean): void => {} };

export const ApplovinAmazonHelper = {
  /** Calls one of the two callbacks once: when the bid has arrived, or when it was refused. */
  LoadAmazonResponse(_adUnit: string, _slot: string, _kind: number, onSuccess: () => void, _onFailure: () => void) {
    setTimeout(onSuccess, 0);
  },
};

import { showVendorPage } from './vendorPages';

/**
 * The ad vendors' kits as the app calls them. None is part of this build: these drivers have an ad for every place, and
 * the app draws a plain one.
 */

type AdEvent = 'loaded' | 'loadFailed' | 'clicked' | 'displayFailed' | 'hidden';

export class FullScreenAds {
  private readonly handlers = new Map<AdEvent, () => void>();
  private readonly ready = new Set<string>();

  /** A further handler of the same event takes the place of the first. */
  on(event: AdEvent, handler: () => void): void {
    this.handlers.set(event, handler);
  }
  loadAd(adUnit: string): void {
    this.ready.add(adUnit);
    setTimeout(() => this.tell('loaded'), 0);
  }
  isAdReady = async (adUnit: string): Promise<boolean> => this.ready.has(adUnit);
  showAd(adUnit: string): void {
    this.ready.delete(adUnit);
    const isShown = showVendorPage({
      kind: 'ad',
      onUse: () => this.tell('clicked'),
      onClose: () => this.tell('hidden'),
    });
    if (!isShown) this.tell('displayFailed');
  }
  private tell(event: AdEvent): void {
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
  /** Runs one of the two callbacks, once, when the bid is in or was refused. */
  LoadAmazonResponse(_adUnit: string, _slot: string, _kind: number, onSuccess: () => void, _onFailure: () => void) {
    setTimeout(onSuccess, 0);
  },
};

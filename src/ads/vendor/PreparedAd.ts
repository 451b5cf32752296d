import type { FullScreenAds } from '@/platform/adNetworks';

const RETRIES = 6;

/** A full-screen ad that loads in advance, and again after each time it was shown. */
export class PreparedAd {
  /** True if an ad has loaded since `prepare` was called. It may have been shown already. */
  hasLoaded = false;

  constructor(
    private readonly ads: FullScreenAds,
    private readonly adUnit: () => string,
    /** Runs before each load, for example to request a bid. */
    private readonly beforeLoad: (load: () => void) => void = load => load(),
    private readonly onDone: () => void = () => {},
  ) {}

  prepare(): void {
    if (!this.adUnit()) return;
    let failures = 0;
    this.hasLoaded = false;
    this.ads.on('loaded', () => {
      failures = 0;
      this.hasLoaded = true;
    });
    this.ads.on('loadFailed', () => {
      failures++;
      if (failures <= RETRIES) setTimeout(this.load, 2 ** failures * 1000);
    });
    const finish = () => {
      this.load();
      this.onDone();
    };
    this.ads.on('clicked', this.onDone);
    this.ads.on('displayFailed', finish);
    this.ads.on('hidden', finish);
    this.load();
  }

  /** Returns false if no ad is ready. */
  async show(): Promise<boolean> {
    const isReady = await this.ads.isAdReady(this.adUnit()).catch(() => false);
    if (isReady) this.ads.showAd(this.adUnit());
    return isReady;
  }

  private load = () => this.beforeLoad(() => this.ads.loadAd(this.adUnit()));
}

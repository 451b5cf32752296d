import type { FullScreenAds } from '@/platform/adNetworks';

const RETRIES = 6;

/** A full-screen ad that is loaded before it is wanted, and again after it was shown. */
export class PreparedAd {
  /** An ad has come since the preparation; it may have been shown by now. */
  hasLoaded = false;

  constructor(
    private readonly ads: FullScreenAds,
    private readonly adUnit: () => string,
    /** What has to be done before a load. */
    private readonly beforeLoad: (load: () => void) => void = load => load(),
    private readonly onOver: () => void = () => {},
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
    const isOver = () => {
      this.load();
      this.onOver();
    };
    this.ads.on('clicked', this.onOver);
    this.ads.on('displayFailed', isOver);
    this.ads.on('hidden', isOver);
    this.load();
  }

  /** Whether there was one to show. */
  async show(): Promise<boolean> {
    const isReady = await this.ads.isAdReady(this.adUnit()).catch(() => false);
    if (isReady) this.ads.showAd(this.adUnit());
    return isReady;
  }

  private load = () => this.beforeLoad(() => this.ads.loadAd(this.adUnit()));
}

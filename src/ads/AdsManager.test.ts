/*
 * Checks when a team's page may open: at once without ads, after the ad closes, or after a limited
 * wait. Each test gets a new controller and fake timers, so `wait` moves the clock and also lets
 * pending promises settle. The ad pages that the vendor opens are collected in `pages`, where a
 * test can close them, and `opened` counts how often the controller let the team's page open.
 */
import { updateAppConfig } from '@/core/AppConfig';
import { SessionActions } from '@/core/session/actions';
import { StoreManager } from '@/core/store/StoreManager';
import { AppLovin } from '@/platform/adNetworks';
import { mountVendorPages, type VendorPage } from '@/platform/vendorPages';
import adUnits from '../../sandbox/adUnits.json';
import { AdController } from './AdsManager';

const { InterstitialAd } = AppLovin;
const pages: VendorPage[] = [];
let manager: AdController;
let opened: number;
const openTeam = () => void manager.showInterstitial(() => opened++);
const wait = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  pages.length = 0;
  opened = 0;
  mountVendorPages(page => void pages.push(page));
  StoreManager.getStore().dispatch(SessionActions.valuesChanged({ showAds: true }));
  StoreManager.getStore().dispatch(SessionActions.valuesChanged({ isAdminInAnyNetwork: false }));
  updateAppConfig({ APP_ADS_TYPE: 'freestar', AD_UNITS: { ios: adUnits.android } });
  manager = new AdController();
  manager.init();
  // Lets the promise of the vendor's start settle. Until then `_freestar_inited` is false and
  // preloading returns without doing anything.
  await wait(0);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

// The changes come after `init`, which works because the controller reads these values again for
// each ad. There is no `wait` before the check: `showInterstitial` calls back before its first
// `await`.
test.each([
  ['without a vendor', () => updateAppConfig({ APP_ADS_TYPE: 'admob' })],
  ["without the vendor's key", () => updateAppConfig({ AD_UNITS: {} })],
  ['for members without ads', () => StoreManager.getStore().dispatch(SessionActions.valuesChanged({ showAds: false }))],
  [
    "for a school's staff",
    () => StoreManager.getStore().dispatch(SessionActions.valuesChanged({ isAdminInAnyNetwork: true })),
  ],
])("opens a team's page at once %s", (_name, change) => {
  change();
  openTeam();
  expect(opened).toBe(1);
});

// The controller checks six times, the first time at once, so five pauses of 500 ms make 2500 ms.
// Only the last check starts the loading here, which is why no ad page is open by then.
test("opens a team's page after the ad, or after 2.5 seconds if no ad has loaded", async () => {
  openTeam();
  await wait(2499);
  expect(opened).toBe(0);
  await wait(1);
  expect([opened, pages.length]).toEqual([1, 0]);

  // Meanwhile an ad has loaded.
  await wait(10);
  // Now the first check finds the ad. The count stays at 1 while the ad is open and rises when it
  // closes.
  openTeam();
  await wait(0);
  expect([opened, pages.length]).toEqual([1, 1]);
  pages[0]!.onClose();
  expect(opened).toBe(2);
});

test('retries a failed load six times, after longer and longer pauses', async () => {
  const times: number[] = [];
  jest.spyOn(InterstitialAd, 'loadAd').mockImplementation(() => {
    times.push(Date.now());
    (InterstitialAd as any).emit('loadFailed');
  });
  // The second call must not start another series of loads, whose times would mix with the first.
  manager.preloadRewardAndInterstitial();
  manager.preloadRewardAndInterstitial();
  await wait(1_000_000);
  // `slice(1)` shifts the list by one, so each time is compared with the one before it. Seven
  // loads give six pauses, 126 seconds in total. The clock runs for 1000 seconds, so a further
  // retry after 128 seconds would show up too.
  const seconds = times.slice(1).map((time, index) => Math.round((time - times[index]!) / 1000));
  expect(seconds).toEqual([2, 4, 8, 16, 32, 64]);
});

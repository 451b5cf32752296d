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
  await wait(0);
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['without a vendor', () => updateAppConfig({ APP_ADS_TYPE: 'admob' })],
  ['without its key', () => updateAppConfig({ AD_UNITS: {} })],
  ['without ads', () => StoreManager.getStore().dispatch(SessionActions.valuesChanged({ showAds: false }))],
  [
    "for a school's staff",
    () => StoreManager.getStore().dispatch(SessionActions.valuesChanged({ isAdminInAnyNetwork: true })),
  ],
])("%s a team's page opens at once", (_name, change) => {
  change();
  openTeam();
  expect(opened).toBe(1);
});

test("a team's page opens after the ad, and waits two and a half seconds for one that is still to come", async () => {
  openTeam();
  await wait(2499);
  expect(opened).toBe(0);
  await wait(1);
  expect([opened, pages.length]).toEqual([1, 0]);

  // An ad has been asked for by then.
  await wait(10);
  openTeam();
  await wait(0);
  expect([opened, pages.length]).toEqual([1, 1]);
  pages[0]!.onClose();
  expect(opened).toBe(2);
});

test('a load that fails is tried again ever later, six times', async () => {
  const times: number[] = [];
  jest.spyOn(InterstitialAd, 'loadAd').mockImplementation(() => {
    times.push(Date.now());
    (InterstitialAd as any).tell('loadFailed');
  });
  manager.preloadRewardAndInterstitial();
  manager.preloadRewardAndInterstitial();
  await wait(1_000_000);
  const seconds = times.slice(1).map((time, index) => Math.round((time - times[index]!) / 1000));
  expect(seconds).toEqual([2, 4, 8, 16, 32, 64]);
});

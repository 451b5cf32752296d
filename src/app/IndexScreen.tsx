import { type ComponentType, useEffect, useRef, useState } from 'react';
import { AppState as Application, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AdsManager } from '@/ads/AdsManager';
import { VendorPages } from '@/ads/VendorPages';
import { AppConfig } from '@/core/AppConfig';
import { isGuest, isLoggedIn } from '@/core/session/isLoggedIn';
import { SessionValues } from '@/core/session/SessionValues';
import type { AppState } from '@/core/store/StoreManager';
import { AlertHost } from '@/ui/components/dialog/AlertHost';
import { ErrorBoundary } from '@/ui/components/frame/ErrorBoundary';
import { AndroidSafeArea, HiddenCardInput, PageColumn, Toast } from '@/ui/kit';
import { CommonLoginModal } from '@/ui/prompts/CommonLoginModal';
import { CommonUpgradeModal } from '@/ui/prompts/CommonUpgradeModal';
import { IPhoneXHelper, StyleHelper } from '@/ui/styles';
import { AppNavigation } from './AppNavigation';
import { StickyAd } from './StickyAd';
import { loadPages } from './screenOf';

/** Development builds show the component kit at `/#gallery`. */
const Pages: ComponentType =
  __DEV__ && globalThis.location?.hash === '#gallery'
    ? require('@/ui/gallery/GalleryScreen').GalleryScreen
    : AppNavigation;

/** Prompts that can open over any page. The topmost is last. */
const Prompts = () =>
  Object.entries({ VendorPages, CommonLoginModal, CommonUpgradeModal, AlertHost, Toast }).map(([name, Prompt]) => (
    <ErrorBoundary key={name}>
      <Prompt />
    </ErrorBoundary>
  ));

/** Ads load later than the first page, so that they don't slow it down. */
const PRELOAD_DELAY = 2000;

function preloadAds() {
  AdsManager.preloadRewardAndInterstitial();
  AdsManager.preloadAppOpenAd();
}

/** Prompts and other pages load after the first page. Until then, alerts and messages wait (`core/prompts.ts`). */
const REST_DELAY = 500;

/** If this fails, the next page that opens tries again. */
const loadRest = () => void loadPages().catch(() => {});

/** Calls `run` when `flag` becomes true, but not if it is true from the start. */
function useTurnedTrue(flag: boolean, run: () => void) {
  const before = useRef(flag);
  useEffect(() => {
    if (flag && !before.current) run();
    before.current = flag;
  });
}

/** The root view: the sticky ad above the navigator, and the prompts that cover every screen. */
export function IndexScreen() {
  const [hasPrompts, setHasPrompts] = useState(false);
  const loadAppConfigDone = useSelector((state: AppState) => state.rootIndexScreen.loadAppConfigDone);
  const splashUnMount = useSelector((state: AppState) => state.rootIndexScreen.splashUnMount);
  const showAds = useSelector((state: AppState) => state.session.showAds);
  const primaryColor = useSelector((state: AppState) => state.session.primaryColor);
  const hasUser = useSelector(({ session }: AppState) => isLoggedIn(session.userId) || isGuest(session.userId));
  const isConnected = useSelector((state: AppState) => state.session.isConnected);
  const hasStickyAd = AppConfig.APP_ENABLE_STICKY_ADS && Boolean(isConnected) && showAds && hasUser;

  IPhoneXHelper.hasStickyAds = AppConfig.APP_ENABLE_STICKY_ADS;
  IPhoneXHelper.stickyAdsHasHeight = hasStickyAd;

  useTurnedTrue(loadAppConfigDone, AdsManager.init);
  useTurnedTrue(showAds, preloadAds);
  // Don't wait for `REST_DELAY`: users who are signed in need the other pages at once.
  useTurnedTrue(hasUser, loadRest);
  useTurnedTrue(splashUnMount, () => {
    setTimeout(() => SessionValues.get('showAds') && preloadAds(), PRELOAD_DELAY);
  });
  useEffect(() => {
    const timer = setTimeout(() => {
      setHasPrompts(true);
      loadRest();
    }, REST_DELAY);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    let before = Application.currentState;
    const subscription = Application.addEventListener('change', next => {
      const isBack = (before === 'inactive' || before === 'background') && next === 'active';
      if (isBack && SessionValues.get('showAds')) AdsManager.showAppOpenAd();
      before = next;
    });
    return () => subscription.remove();
  }, []);

  return (
    <AndroidSafeArea color={StyleHelper.calcAndroidStatusBarColor(primaryColor)}>
      <View style={{ flex: 1 }}>
        {splashUnMount && hasStickyAd && <StickyAd color={primaryColor} />}
        <PageColumn>
          <Pages />
        </PageColumn>
        <HiddenCardInput />
        {hasPrompts && <Prompts />}
      </View>
    </AndroidSafeArea>
  );
}

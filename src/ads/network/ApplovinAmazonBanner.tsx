import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { device } from '@/platform/device';
import { AdsManager } from '../AdsManager';
import type { AdPosition } from '../adRows';
import { LoadAmazonResponseForBanner, LoadAmazonResponseForMrec } from './AppLovinAmazonBridge';
import { adIds } from './adIds';
import { NativeAdViewBanner } from './NativeAdViewBanner';
import { AdView, type AdViewHandle } from './vendorViews';

type Position = AdPosition | 'Bottom';

const SIZES = {
  Content: { width: 300, height: 250 },
  Bottom: device.isPad ? { width: 640, height: 90 } : { width: 320, height: 50 },
};

/** An ad in the form that suits its place. It loads once, when its bid has been answered. */
export const ApplovinAmazonBanner = ({ position }: { position: Position }) => {
  if (!AdsManager.isAppLovinReady) return null;
  return position === 'Native' ? <NativeAdViewBanner adUnitId={adIds().native} /> : <Banner position={position} />;
};

function Banner({ position }: { position: 'Content' | 'Bottom' }) {
  const view = useRef<AdViewHandle>(null);
  const isRectangle = position === 'Content' || device.isPad;
  useEffect(() => {
    const askForBid = isRectangle ? LoadAmazonResponseForMrec : LoadAmazonResponseForBanner;
    askForBid(() => view.current?.loadAd());
  }, [isRectangle]);
  const { mrec, banner } = adIds();
  return (
    <View style={{ width: '100%', minHeight: 50, alignItems: 'center' }}>
      <AdView ref={view} adUnitId={isRectangle ? mrec : banner} {...SIZES[position]} />
    </View>
  );
}

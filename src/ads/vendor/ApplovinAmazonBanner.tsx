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

/** An ad in the format for its position. It loads once, when its bid request has ended. */
export const ApplovinAmazonBanner = ({ position }: { position: Position }) => {
  const { native, mrec, banner } = adIds();
  const isRectangle = position === 'Content' || device.isPad;
  const adUnitId = position === 'Native' ? native : isRectangle ? mrec : banner;
  if (!adUnitId || !AdsManager._freestar_inited) return null;
  if (position === 'Native') return <NativeAdViewBanner adUnitId={adUnitId} />;
  return <Banner adUnitId={adUnitId} isRectangle={isRectangle} {...SIZES[position]} />;
};

interface BannerProps {
  adUnitId: string;
  isRectangle: boolean;
  width: number;
  height: number;
}

function Banner({ adUnitId, isRectangle, width, height }: BannerProps) {
  const view = useRef<AdViewHandle>(null);
  useEffect(() => {
    const askForBid = isRectangle ? LoadAmazonResponseForMrec : LoadAmazonResponseForBanner;
    askForBid(() => view.current?.loadAd());
  }, [isRectangle]);
  return (
    <View style={{ width: '100%', minHeight: 50, alignItems: 'center' }}>
      <AdView ref={view} adUnitId={adUnitId} width={width} height={height} />
    </View>
  );
}

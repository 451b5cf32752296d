import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { Icon } from '@/ui/kit';

/** Plain pictures in place of the ad vendors' views (see `platform/adNetworks.ts`). */

/** Each `number` has its own color. */
export const AdPicture = ({ number = 0, iconSize = 24 }: { number?: number; iconSize?: number }) => (
  <View
    testID="ad"
    style={{
      flex: 1,
      alignSelf: 'stretch',
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: `hsl(${(number * 70 + 205) % 360}, 45%, 82%)`,
    }}
  >
    <Icon name="megaphone-outline" style={{ fontSize: iconSize, color: '#51606e' }} />
  </View>
);

const SIZES = {
  banner: { width: 320, height: 50 },
  largeBanner: { width: 320, height: 100 },
  mediumRectangle: { width: 300, height: 250 },
  fullBanner: { width: 468, height: 60 },
};

interface DfpBannerViewProps {
  adUnitID: string;
  amazonUUID: string;
  adSize: keyof typeof SIZES;
  validAdSizes: (keyof typeof SIZES)[];
  /** The page that the ad should match. */
  contentUrl?: string;
  /** In seconds. */
  autoRefreshInterval: number;
}

/** Loads an ad at once, and a new one after each interval. */
export function DFPAmazonBanner({ adSize, autoRefreshInterval }: DfpBannerViewProps) {
  const [number, setNumber] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => setNumber(before => before + 1), autoRefreshInterval * 1000);
    return () => clearInterval(timer);
  }, [autoRefreshInterval]);
  return (
    <View style={SIZES[adSize]}>
      <AdPicture number={number} />
    </View>
  );
}

export interface AdViewHandle {
  loadAd(): void;
}

interface AdViewProps {
  adUnitId: string;
  width: number;
  height: number;
  ref: Ref<AdViewHandle>;
}

/** Stays empty until `loadAd` is called. */
export function AdView({ width, height, ref }: AdViewProps) {
  const [isLoaded, setLoaded] = useState(false);
  useImperativeHandle(ref, () => ({ loadAd: () => setLoaded(true) }));
  return <View style={{ width, height, maxWidth: '100%' }}>{isLoaded && <AdPicture />}</View>;
}

export interface NativeAd {
  title: string;
  advertiser: string;
  body: string;
  callToAction: string;
  /** Out of five. */
  starRating: number;
  mediaContentAspectRatio?: number;
}

export function loadNativeAd(_adUnitId: string, onLoaded: (ad: NativeAd) => void): void {
  onLoaded({
    title: 'Shoes that fit',
    advertiser: 'Demo Sports',
    body: 'Two pairs for the price of one, this week at the campus store.',
    callToAction: 'Have a look',
    starRating: 4,
  });
}

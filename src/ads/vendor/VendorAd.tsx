import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { AppConfig } from '@/core/AppConfig';
import { ADS_TYPE } from '@/core/AppConstants';
import { SessionValues } from '@/core/session/SessionValues';
import type { AppState } from '@/core/store/StoreManager';
import type { AdPosition } from '../adRows';
import { ApplovinAmazonBanner } from './ApplovinAmazonBanner';
import { adIds } from './adIds';
import { DFPAmazonBanner } from './vendorViews';

export interface VendorAdProps {
  position: AdPosition | 'Bottom';
  /** "Index" is the sticky ad above all screens. If sticky ads are on, all other `Content` ads are hidden. */
  screenLevel?: 'Inner' | 'Index';
  /** The page that the slot stands on, for ad targeting. */
  contentUrl?: string;
}

/** Shows an ad of the build's ad vendor, if there is one. */
export function VendorAd({ position, screenLevel = 'Inner', contentUrl }: VendorAdProps) {
  const mayShow = useSelector(({ session }: AppState) => session.isConnected && session.showAds);
  const isLeftToSticky = AppConfig.APP_ENABLE_STICKY_ADS && position === 'Content' && screenLevel !== 'Index';
  if (!mayShow || isLeftToSticky) return null;
  if (AppConfig.APP_ADS_TYPE === ADS_TYPE.FREESTAR) return <ApplovinAmazonBanner position={position} />;
  const isContent = position === 'Content';
  const place = isContent ? adIds().dfpContent : adIds().dfpBottom;
  if (!place || AppConfig.APP_ADS_TYPE !== ADS_TYPE.DFPAMAZON) return null;
  return (
    <View style={{ alignItems: 'center' }}>
      <DFPAmazonBanner
        {...place}
        adSize="banner"
        validAdSizes={isContent ? ['banner', 'largeBanner', 'mediumRectangle', 'fullBanner'] : ['banner', 'fullBanner']}
        autoRefreshInterval={AppConfig.APP_ADS_REFRESH_INTERVAL}
        contentUrl={contentUrl || SessionValues.get('currentContentUrl')}
      />
    </View>
  );
}

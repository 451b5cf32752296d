import { Platform, StatusBar, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AdsUnit } from '@/ads/AdsUnit';
import { SessionValues } from '@/core/session/SessionValues';
import type { AppState } from '@/core/store/StoreManager';
import { device } from '@/platform/device';
import { IPhoneXHelper } from '@/ui/styles';

/** The ad above every page. When a page of another kind is viewed, a new ad loads. */
export function StickyAd({ color }: { color: string }) {
  const adKey = useSelector((state: AppState) => state.rootIndexScreen.currentTopAdUnitKey);
  const contentUrl = useSelector(() => SessionValues.get('currentContentUrl'));
  return (
    <>
      <StatusBar barStyle="light-content" />
      {Platform.OS === 'ios' && (
        <View style={{ height: IPhoneXHelper.needFitIphoneX ? device.topInset : 20, backgroundColor: color }} />
      )}
      <AdsUnit key={adKey} position="Content" screenLevel="Index" contentUrl={contentUrl} />
    </>
  );
}

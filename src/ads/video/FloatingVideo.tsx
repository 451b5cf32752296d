import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { Dimensions, View, type ViewStyle } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { SessionValues } from '@/core/session/SessionValues';
import { SET_FLOAT_AD_VISIBLE_AND_STYLE } from '@/core/store/rootIndexScreen';
import { StoreManager } from '@/core/store/StoreManager';
import { isEqual } from '@/core/utils';
import { WIDEST_PAGE } from '@/ui/styles/pageWidth';
import { adIds } from '../vendor/adIds';

export const width = Math.max(Math.min(Dimensions.get('window').width, WIDEST_PAGE) * 0.55, 250);
export const height = (width * 563) / 1000;

/** Returns true for the vendor whose player is a native view, not a web page. */
export const isConnatix = (address = '') => address.toLowerCase().indexOf('connatix') > 0;

export const mayShowVideoAds = () =>
  Boolean(AppConfig.SHOW_VIDEO_ADS_IN_APP && SessionValues.get('showAds') && SessionValues.get('isConnected')) &&
  !SessionValues.get('isAdminInAnyNetwork') &&
  (!isConnatix(SessionValues.get('appVideoUrl')) || Boolean(adIds().videoPlayerId));

/**
 * Screens call this after every render. Only changes reach the store, because each change there renders the screens
 * again.
 */
function setFloatAd(show: boolean, style: ViewStyle = {}): void {
  const store = StoreManager.getStore();
  const { showFloatAdUnit, floatAdUnitStyle } = store.getState().rootIndexScreen;
  if (show === showFloatAdUnit && isEqual(style, floatAdUnitStyle)) return;
  store.dispatch({ type: SET_FLOAT_AD_VISIBLE_AND_STYLE, data: { show, style } });
}

interface FloatingVideoProps {
  visible?: boolean;
  unHideWhenUnmount?: boolean;
  containerStyle?: ViewStyle;
}

/**
 * Decides whether the floating video may show over the page that contains this component, and where. On pages without
 * this component, the video is hidden.
 */
export function FloatingVideo({ visible = false, unHideWhenUnmount = false, containerStyle }: FloatingVideoProps) {
  const page = useContext(NavigationContext);
  useEffect(() => {
    const report = () => setFloatAd(visible, containerStyle);
    if (page?.isFocused() !== false) report();
    const ends = [page?.addListener('focus', report), page?.addListener('blur', () => setFloatAd(false))];
    return () => {
      for (const end of ends) end?.();
    };
  });
  useEffect(() => () => setFloatAd(unHideWhenUnmount), [unHideWhenUnmount]);
  return null;
}

/** Room for the video box at the end of a page, so that it covers no content. */
export const PlaceHolder = () => (mayShowVideoAds() ? <View style={{ height: height + 10 }} /> : null);

import { Dimensions, PixelRatio, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

const { width, height } = Dimensions.get('window');

/** The window's size when the app started, always as in portrait, because layouts assume that. */
export const screenSize = { width: Math.min(width, height), height: Math.max(width, height) };

export const screenPixels = () => ({
  width: Math.round(PixelRatio.getPixelSizeForLayoutSize(screenSize.width)),
  height: Math.round(PixelRatio.getPixelSizeForLayoutSize(screenSize.height)),
});

const ios = Platform.OS === 'ios' ? Platform : undefined;

/** Facts of the device that never change while the app runs. */
export const device = {
  isIos: Boolean(ios),
  isPad: Boolean(ios?.isPad),
  isTV: Boolean(ios?.isTV),
  topInset: initialWindowMetrics?.insets.top ?? 0,
  bottomInset: initialWindowMetrics?.insets.bottom ?? 0,
};
export type Device = typeof device;

/** With these values, the first page is rendered at once, without measuring the insets first. */
export const startMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, width, height },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

import { Platform } from 'react-native';

const isIos = Platform.OS === 'ios';
const BASE = 14;
const family = Platform.select({
  ios: 'HelveticaNeue',
  web: 'Roboto, -apple-system, "Segoe UI", Arial, "PingFang SC", "Noto Sans CJK SC", sans-serif',
  default: 'Roboto',
});

/** Small texts get more room between their lines than headings. */
export const lineHeight = (size: number) => Math.floor(size + size * (size > 20 ? 0.1 : 0.33));

/** A heading has the line height of the next larger size. */
const heading = (scale: number, next: number) => ({ size: BASE * scale, lineHeight: lineHeight(BASE * next), family });
const base = { size: BASE, lineHeight: lineHeight(BASE), family };

export const AppFonts = {
  base,
  h1: heading(1.75, 2),
  h2: heading(1.5, 1.75),
  h3: heading(1.25, 1.5),
  h4: heading(1.1, 1.25),
  h5: { ...base },
  textSizeBase: isIos ? 17 : 14,
  textSizeMd: isIos ? 20 : 17,
  textSizeSmall: isIos ? 14 : 12,
  whiteLabelIcon: isIos ? 32 : 30,
};

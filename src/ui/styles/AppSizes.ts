import { Platform } from 'react-native';
import { screenSize } from '@/platform/device';

const isIos = Platform.OS === 'ios';
const { width, height } = screenSize;

export const AppSizes = {
  screen: {
    height,
    width,
    widthHalf: width * 0.5,
    widthThird: width * 0.333,
    widthTwoThirds: width * 0.666,
    widthQuarter: width * 0.25,
    widthThreeQuarters: width * 0.75,
  },
  navbarHeight: isIos ? 64 : 54,
  statusBarHeight: isIos ? 16 : 0,
  tabbarHeight: 51,
  padding: 20,
  paddingSml: 10,
  paddingXs: 5,
  borderRadius: 2,
  /** A sticky section's header row. */
  sectionHeight: 30,
  headerPadding: isIos ? 15 : 0,
  paddingPA: isIos ? 15 : 7,
  paddingP: isIos ? 15 : 10,
  paddingSmlPL: isIos ? 5 : 10,
  paddingXsPL: isIos ? 3 : 5,
  iconLg: isIos ? 38 : 35,
  avatarText: isIos ? 20 : 17,
  xLargeAvatarText: isIos ? 90 : 87,
};

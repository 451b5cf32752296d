import { Platform } from 'react-native';
import { PRIMARY_COLOR, SECONDARY_COLOR } from '@/core/AppConstants';
import { AppFonts } from '../styles/AppFonts';

const isIos = Platform.OS === 'ios';

/** The named constants that the theme is built from. */
export const ThemeVariables = {
  textSizeBase: AppFonts.textSizeBase,
  noteFontSize: isIos ? 14 : 12,
  fontSizeBase: isIos ? 15 : 14,
  textColor: '#222222',
  fontFamily: AppFonts.base.family,
  brandPrimary: PRIMARY_COLOR,
  brandInfo: '#3F8FD2',
  brandSuccess: '#3f9a3f',
  brandDanger: '#d9534f',
  brandWarning: '#eea236',
  brandLight: '#f1f3f5',
  brandDark: '#2f3437',
  brandGrey: '#6f7478',
  brandGreyLight: '#EAEAEA',
  secondary: SECONDARY_COLOR,
  inverseTextColor: '#fff',
  disabledBg: '#d6d9dc',
  iconFontSize: 28,
  iconSizeSmall: isIos ? 20 : 18,
  iconSizeSmallXs: 14,
  inputFontSizeXs: 13,
  inputLineHeightXs: 18,
  footerHeight: 55,
  headerHeight: isIos ? 64 : 56,
  borderWidth: 1,
  cardBorderColor: '#e6e8ea',
  cardDefaultBg: '#fff',
  listNoteColor: '#808080',
  listBorderColor: '#eceef0',
  badgeBg: '#ED1727',
  badgePadding: 3,
  badgeColor: '#fff',
  segmentBackgroundColor: 'transparent',
  segmentBorderColorMain: 'transparent',
  segmentBorderColor: PRIMARY_COLOR,
  segmentTextColor: PRIMARY_COLOR,
  segmentActiveBackgroundColor: PRIMARY_COLOR,
  segmentActiveTextColor: '#fff',
  isIos,
};

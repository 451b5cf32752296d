import { Platform } from 'react-native';
import { SECONDARY_COLOR } from '@/core/AppValues';
import { UserStyle } from '@/core/UserStyle';
import { AppFonts } from '../styles/AppFonts';

const isIos = Platform.OS === 'ios';

/** The named values that the theme is built from. The getters follow the school that is shown. */
export const ThemeVariables = {
  textSizeBase: AppFonts.textSizeBase,
  noteFontSize: isIos ? 14 : 12,
  fontSizeBase: isIos ? 15 : 14,
  textColor: '#222222',
  fontFamily: AppFonts.base.family,
  get brandPrimary() {
    return UserStyle.primary;
  },
  brandInfo: '#2a74b5',
  brandSuccess: '#2e8540',
  brandDanger: '#cf3a36',
  brandWarning: '#eea236',
  /**
   * Text colors: `onWarning` on the warning color, `warningText` on white. The warning color is too light next to
   * white.
   */
  onWarning: '#3a2500',
  warningText: '#9a5b00',
  brandLight: '#f1f3f5',
  brandDark: '#2f3437',
  brandGrey: '#646a70',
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
  listNoteColor: '#5c6167',
  listBorderColor: '#eceef0',
  badgeBg: '#ED1727',
  badgePadding: 0,
  badgeColor: '#fff',
  segmentBackgroundColor: 'transparent',
  segmentBorderColorMain: 'transparent',
  get segmentBorderColor() {
    return UserStyle.primary;
  },
  get segmentTextColor() {
    return UserStyle.primary;
  },
  get segmentActiveBackgroundColor() {
    return UserStyle.primary;
  },
  segmentActiveTextColor: '#fff',
  isIos,
};

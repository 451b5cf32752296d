import { PRIMARY_COLOR, SECONDARY_COLOR } from '@/core/AppValues';
import { UserStyle } from '@/core/UserStyle';
import { lighten } from '@/core/utils/colors';

const WEB = {
  webBlue: 'rgb(97, 169, 220)',
  webWin: 'rgb(76, 173, 76)',
  webLoss: 'rgb(217, 83, 79)',
  webTies: 'rgb(150, 150, 150)',
  webWarning: 'rgb(238, 162, 54)',
};

/** The palette. The four getters follow the school that is shown; every other color is fixed. */
export const AppColors = {
  background: '#f4f4f4',
  cardBackground: '#FFFFFF',
  listItemBackground: '#FFFFFF',
  textPrimary: '#222222',
  textSecondary: '#777777',
  headingPrimary: PRIMARY_COLOR,
  headingSecondary: SECONDARY_COLOR,
  textGrey: '#EAEAEA',
  textGreyDark: '#cccccc',
  textWhite: '#ffffff',
  textWhite75: 'rgba(255,255,255,.75)',
  textWhite54: 'rgba(255,255,255,.54)',
  border: '#D0D1D5',
  noticeBg: '#FFF5E4',
  noticeBorder: '#FFECCB',
  badgeInfo: '#3F57D3',
  badgeWarning: '#f0ad4e',
  bgGreyDark: '#4A4A4A',
  bgGreyLight: '#fafafa',
  facebook: '#185AA4',
  twitter: '#13CCF8',

  brand: {
    get primary() {
      return UserStyle.primary;
    },
    get secondary() {
      return UserStyle.secondary;
    },
    get primaryLight() {
      return lighten(UserStyle.primary, 0.2);
    },
    get secondaryLight() {
      return lighten(UserStyle.secondary, 0.2);
    },
    info: '#19589b',
    success: '#5cb85c',
    danger: '#d9534f',
    warning: '#eea236',
    note: '#f5c24f',
    ...WEB,
    webBlueLight: lighten(WEB.webBlue, 0.5),
    webWinLight: lighten(WEB.webWin, 0.5),
    webLossLight: lighten(WEB.webLoss, 0.5),
    webTiesLight: lighten(WEB.webTies, 0.5),
    webWarningLight: lighten(WEB.webWarning, 0.5),
  },

  tabbar: { background: '#ffffff', iconDefault: '#BABDC2', iconSelected: PRIMARY_COLOR },
};

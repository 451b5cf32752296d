import { UserStyle } from '@/core/UserStyle';
import { darken } from '@/core/utils/colors';
import { AppColors } from './AppColors';

/** The styles of headers and tabs, in the colors of the school that is shown. Computed at each read. */
export const StyleHelper = {
  calcAndroidStatusBarColor: (color: string) => darken(color, 0.2),

  get userHeaderStyle() {
    const backgroundColor = UserStyle.primary;
    return { androidStatusBarColor: darken(backgroundColor, 0.2), backgroundColor, style: { backgroundColor } };
  },
  /** For headers laid over a picture. */
  get userHeaderStyleBgImg() {
    return { androidStatusBarColor: darken(UserStyle.primary, 0.2) };
  },
  get userTabBarStyle() {
    const tab = { backgroundColor: UserStyle.primary };
    return {
      activeTabStyle: tab,
      tabStyle: tab,
      textStyle: { color: AppColors.textWhite75 },
      activeTextStyle: { color: AppColors.textWhite },
    };
  },
  get userTabContainerStyle() {
    return { tabBarUnderlineStyle: { backgroundColor: UserStyle.secondary } };
  },
};

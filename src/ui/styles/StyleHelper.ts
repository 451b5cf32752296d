import { UserStyle } from '@/core/UserStyle';
import { AppColors } from './AppColors';

/** What headers and tabs wear in the colours of the school that is shown; worked out anew at every read. */
export const StyleHelper = {
  get userHeaderStyle() {
    const backgroundColor = UserStyle.primary;
    return { backgroundColor, style: { backgroundColor } };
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

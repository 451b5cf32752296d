import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { operation } from '@/core/store/slice';
import { AdminService } from './service';

const { admin, main } = Routes.app;

/**
 * The session becomes the member's, and keeps the way back to the administrator's. Whatever page the administrator has
 * gone on to by then, the site manager serves no member, but where the calls of a member's report are sent.
 */
export const loginAsMember = operation(AdminService.loginUser, {
  received: (data, dispatch) => {
    dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data });
    if (NavigationService.getCurrentScreenRouterName() === admin.offlineProblemReportDetail) return;
    NavigationService.navigateByAction(NavigationAction.RESET, main.self);
  },
});

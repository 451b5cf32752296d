import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { operation } from '@/core/store/slice';
import { AdminService } from './service';

const { admin, main } = Routes.app;

/**
 * Signs an administrator in as a member. The administrator can switch back later. The member's start page opens even if
 * the administrator has opened another page since, because members can't use the administrators' pages. Only the page
 * that sends the calls of a member's report stays open.
 */
export const loginAsMember = operation(AdminService.loginUser, {
  received: (data, dispatch) => {
    dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data });
    if (NavigationService.getCurrentScreenRouterName() === admin.offlineProblemReportDetail) return;
    NavigationService.navigateByAction(NavigationAction.RESET, main.self);
  },
});

import { LoginActionTypes } from '@/core/session/actionTypes';
import { operation } from '@/core/store/slice';
import { AdminService } from './service';

/** The session becomes the member's, and keeps the way back to the administrator's. */
export const loginAsMember = operation(AdminService.loginUser, {
  args: (memberId: string) => ({ memberId }),
  received: (data, dispatch) => dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data }),
});

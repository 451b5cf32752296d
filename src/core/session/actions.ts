import type { ApiError } from '../api/ApiError';
import { NotificationHelper } from '../push/NotificationHelper';
import { displayError } from '../screens/errors';
import { SplashService } from '../splash/splash';
import type { AppThunk } from '../store/slice';
import { LOAD_COUNTS_SUCCESS, SessionActionTypes as types } from './actionTypes';
import { CommonService } from './CommonService';
import type { GuestReply, SessionRecord } from './session';
import { flushUnsentCalls } from './unsentCalls';

export const SessionActions = {
  logoutSuccess: (error?: ApiError) => ({ type: types.LOGOUT_SUCCESS, error }),
  logoutSuperAdmin: () => ({ type: types.LOGOUT_SUPER_ADMIN }),
  switchBackToSuperAdmin: (data: SessionRecord['superAdminBackupData']) => ({
    type: types.SWITCH_BACK_TO_SUPER_ADMIN,
    data,
  }),
  viewAsGuest: (data: GuestReply) => ({ type: types.VIEW_AS_GUEST, data }),
  /** Changes single fields of the session. */
  valuesChanged: (values: Partial<SessionRecord>) => ({ type: types.VALUES_CHANGED, values }),
  updateFirstLoginValue: () => ({ type: types.UPDATE_FIRST_LOGIN_VALUE }),

  /**
   * Deletes the stored session at once. Then sends the member's waiting calls, and asks the server to send no more push
   * messages to this device. The user is signed out when the server has agreed, and stays signed in if it refuses.
   */
  logoutAsync:
    (onRefused?: () => void): AppThunk =>
    async (dispatch, getState) => {
      dispatch({ type: types.LOGOUT_ASYNC });
      const { number } = getState().session;
      await flushUnsentCalls();
      if (number !== getState().session.number) return;
      const { pusherType, deviceId } = NotificationHelper.registration;
      CommonService.unregisterAppSubscription(
        pusherType,
        deviceId,
        () => dispatch(SessionActions.logoutSuccess()),
        error => {
          // With an expired token the server can't be asked, so the user is signed out without it.
          if (error.hasExpired) return dispatch(SessionActions.logoutSuccess());
          dispatch({ type: types.LOGOUT_FAILURE, data: error });
          displayError(error);
          onRefused?.();
        },
      );
    },

  /** Loads the member's session data again, for example after a payment. */
  refreshSessionAsync: (): AppThunk => dispatch => {
    dispatch({ type: types.REFRESH_SESSION_ASYNC });
    CommonService.retrieveSession(
      data => dispatch({ type: types.REFRESH_SESSION_SUCCESS, data }),
      error => dispatch({ type: types.REFRESH_SESSION_FAILURE, error }),
    );
  },

  /** Updates the numbers of new messages and requests. Ignores the rest of the reply, such as the colors. */
  loadCountsAsync: (): AppThunk => dispatch => {
    SplashService.loadMemberExtraInfo(
      data => dispatch({ type: LOAD_COUNTS_SUCCESS, data }),
      () => {}, // the old numbers stay
    );
  },
};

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
  /** Single facts that replies and the device bring. */
  valuesChanged: (values: Partial<SessionRecord>) => ({ type: types.VALUES_CHANGED, values }),
  updateFirstLoginValue: () => ({ type: types.UPDATE_FIRST_LOGIN_VALUE }),

  /** The device forgets the member at once, the page once the server no longer addresses it; refused, they stay. */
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
          // Whose sign-in has run out needs no leave to go.
          if (error.hasExpired) return dispatch(SessionActions.logoutSuccess());
          dispatch({ type: types.LOGOUT_FAILURE, data: error });
          displayError(error);
          onRefused?.();
        },
      );
    },

  /** Asks the server again who the member is, after a payment for example. */
  refreshSessionAsync: (): AppThunk => dispatch => {
    dispatch({ type: types.REFRESH_SESSION_ASYNC });
    CommonService.retrieveSession(
      data => dispatch({ type: types.REFRESH_SESSION_SUCCESS, data }),
      error => dispatch({ type: types.REFRESH_SESSION_FAILURE, error }),
    );
  },

  /** Brings the numbers of new messages and requests up to date; the colours stay as they are. */
  loadCountsAsync: (): AppThunk => dispatch => {
    SplashService.loadMemberExtraInfo(
      data => dispatch({ type: LOAD_COUNTS_SUCCESS, data }),
      () => {}, // the old numbers stay
    );
  },
};

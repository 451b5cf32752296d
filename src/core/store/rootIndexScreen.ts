import type { ViewStyle } from 'react-native';
import type { UnknownAction } from 'redux';

export const LOG_LOAD_SCREEN_VIEW_SUCCESS = 'rootIndexScreen.logLoadScreenViewSuccess';
export const SET_FLOAT_AD_VISIBLE_AND_STYLE = 'rootIndexScreen.setFloatAdVisibleAndStyle';

const INITIAL_STATE = {
  /** The request for the start-up settings has succeeded or failed. */
  loadAppConfigDone: false,
  splashUnMount: false,
  /** The React key of the sticky ad. When a page of another kind opens, it changes, and a new ad loads. */
  currentTopAdUnitKey: 'initialKey',
  showFloatAdUnit: false,
  floatAdUnitStyle: {} as ViewStyle,
};
export type RootIndexState = typeof INITIAL_STATE;

/** The state of the root view: the progress of the app's start, and its ads. */
export function rootIndexScreen(state = INITIAL_STATE, action: UnknownAction & { data?: any }): RootIndexState {
  switch (action.type) {
    case 'screens.splash.loadAppAsync':
      return { ...state, loadAppConfigDone: false };
    case 'screens.splash.loadAppSuccess':
    case 'screens.splash.loadAppFailure':
      return { ...state, loadAppConfigDone: true };
    case 'screens.splash.splashUnMount':
      return { ...state, splashUnMount: true };
    case LOG_LOAD_SCREEN_VIEW_SUCCESS:
      return { ...state, currentTopAdUnitKey: action.data?.type ?? 'initKey' };
    case SET_FLOAT_AD_VISIBLE_AND_STYLE:
      return { ...state, showFloatAdUnit: action.data.show, floatAdUnitStyle: action.data.style };
    default:
      return state;
  }
}

import {
  applyMiddleware,
  combineReducers,
  legacy_createStore as createStore,
  type Middleware,
  type Store,
} from 'redux';
import { thunk } from 'redux-thunk';
import { Logger } from '../Logger';
import { type SessionRecord, session } from '../session/session';
import { type Screens, screens } from './pageStore';
import { type RootIndexState, rootIndexScreen } from './rootIndexScreen';

export interface AppState {
  rootIndexScreen: RootIndexState;
  session: SessionRecord;
  screens: Screens;
}
type AppStore = Store<AppState, any>;
type ActionListener = (action: any, store: AppStore, before: AppState) => void;

const listeners: ActionListener[] = [];

/** Calls `listener` after each action, once the reducers have run: for side effects such as storing the session. */
export function afterAction(listener: ActionListener): void {
  listeners.push(listener);
}

const notifyListeners: Middleware = store => next => action => {
  const before = store.getState();
  const result = next(action);
  for (const listener of listeners) {
    // If a listener throws, for instance in the analytics library, the action has succeeded all the same.
    Logger.guard(() => listener(action, store as AppStore, before));
  }
  return result;
};

function build(): AppStore {
  const reducer = combineReducers({ rootIndexScreen, session, screens });
  return createStore(reducer as any, applyMiddleware(thunk, notifyListeners)) as AppStore;
}

let store: AppStore | undefined;

export const StoreManager = {
  /** The app's store. The first call creates it. */
  getStore(): AppStore {
    store ??= build();
    return store;
  },
};

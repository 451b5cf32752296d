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
export type AppStore = Store<AppState, any>;
type ActionListener = (action: any, store: AppStore, before: AppState) => void;

const listeners: ActionListener[] = [];

/** Runs after every action, once the reducers have taken it: what follows from an action outside the store. */
export function afterAction(listener: ActionListener): void {
  listeners.push(listener);
}

const notifyListeners: Middleware = store => next => action => {
  const before = store.getState();
  const result = next(action);
  for (const listener of listeners) {
    // A vendor's failure must not look like one of the screen that loaded.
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
  /** The one store of this run, created at the first call. */
  getStore(): AppStore {
    store ??= build();
    return store;
  },
};

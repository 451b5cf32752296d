/** Never restarts the app in browsers, because they load the newest code at every start. */
export const updateOnResume = (_absence: () => number, onNoRestart: () => void): void => onNoRestart();

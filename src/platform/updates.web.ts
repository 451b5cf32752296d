/** Never restarts the app in browsers, because they load the newest code at every start. */
export const updateOnResume = (_absence: () => number, goOn: () => void): void => goOn();

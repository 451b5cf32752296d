let hasLoaded = false;

/** Whether start-up has finished: true from the moment the splash screen is gone. */
export const isAppLoaded = (): boolean => hasLoaded;
export const setAppLoaded = (isLoaded: boolean): void => {
  hasLoaded = isLoaded;
};

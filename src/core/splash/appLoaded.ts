let hasLoaded = false;

/** Whether start-up has finished, which is when the splash screen closes. */
export const isAppLoaded = (): boolean => hasLoaded;
export const setAppLoaded = (isLoaded: boolean): void => {
  hasLoaded = isLoaded;
};

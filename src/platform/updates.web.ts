/** A browser gets newer code with every visit. */
export const updateOnResume = (_absence: () => number, goOn: () => void): void => goOn();

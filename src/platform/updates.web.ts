/** A browser gets newer code with every visit. */
export const updateOnReturn = (_absence: () => number, goOn: () => void): void => goOn();

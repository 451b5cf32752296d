/** Holds what is drawn above the app's own pages. */
export { Fragment as Portal } from 'react';

/** Holds content that is drawn above all pages. */
export { Fragment as Portal } from 'react';

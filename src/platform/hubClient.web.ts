// @ts-expect-error The package brings no types.
import * as client from 'signalr-no-jquery';

/** It comes with the pages: a file of its own would be gone once a new version of the app is published. */
export const loadHubClient = () => client;

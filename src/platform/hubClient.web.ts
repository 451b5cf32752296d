// @ts-expect-error The package brings no types.
import * as client from 'signalr-no-jquery';

/** Imported at the top, not by `import()`: a file of its own would be gone after a new version is published. */
export const loadHubClient = () => client;

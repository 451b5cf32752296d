/** How long a dead network may hold somebody who signs out. */
const LIMIT = 5000;

/** What is still to be sent in the member's name: whoever keeps it says here how. */
export const lastCalls = { send: async (): Promise<void> => {} };

export const sendLastCalls = (): Promise<void> =>
  Promise.race([lastCalls.send(), new Promise<void>(resolve => setTimeout(resolve, LIMIT))]);

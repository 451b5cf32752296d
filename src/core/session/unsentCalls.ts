/** How long a dead network may hold somebody who signs out, and how long one that lets calls through. */
const STEP = 5000;
const LIMIT = 60_000;

/** What is still to be sent in the member's name: whoever keeps it says here how, and how many calls are left. */
export const unsentCalls = { send: async (): Promise<void> => {}, count: () => 0 };

export async function flushUnsentCalls(): Promise<void> {
  const sending = unsentCalls.send().then(() => true);
  for (let waited = 0; waited < LIMIT; waited += STEP) {
    const count = unsentCalls.count();
    const isSent = await Promise.race([sending, new Promise(resolve => setTimeout(resolve, STEP))]);
    if (isSent || unsentCalls.count() >= count) return;
  }
}

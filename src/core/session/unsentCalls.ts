/**
 * How long a sign-out waits for unsent calls, in milliseconds. The wait ends if none has been sent within `STEP`, and
 * after `LIMIT` in any case.
 */
const STEP = 5000;
const LIMIT = 60_000;

/**
 * The calls of the member that wait to be sent. `BackgroundTaskService` stores them and replaces these two functions:
 * `send` sends the calls, and `count` returns how many are left.
 */
export const unsentCalls = { send: async (): Promise<void> => {}, count: () => 0 };

export async function flushUnsentCalls(): Promise<void> {
  const sending = unsentCalls.send().then(() => true);
  for (let waited = 0; waited < LIMIT; waited += STEP) {
    const count = unsentCalls.count();
    const isSent = await Promise.race([sending, new Promise(resolve => setTimeout(resolve, STEP))]);
    if (isSent || unsentCalls.count() >= count) return;
  }
}

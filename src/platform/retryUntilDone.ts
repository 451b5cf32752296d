/** In milliseconds. */
const RETRY_DELAY = 30_000;

/** Returns a function that does `work` once. If that fails, the work is repeated after a while, or at the next call. */
export function retryUntilDone(work: () => Promise<void>): () => Promise<void> {
  let hasStarted = false;
  let retry: ReturnType<typeof setTimeout>;
  return async function run() {
    if (hasStarted) return;
    hasStarted = true;
    clearTimeout(retry);
    try {
      await work();
    } catch {
      hasStarted = false;
      retry = setTimeout(run, RETRY_DELAY);
    }
  };
}

/** Whether the browser has a network. */
export const reachability = {
  fetch: async (): Promise<boolean> => navigator.onLine,
  /** Calls `listener` with the current value, and again after every change. The returned function ends this. */
  subscribe(listener: (isConnected: boolean) => void): () => void {
    const notify = () => listener(navigator.onLine);
    notify();
    addEventListener('online', notify);
    addEventListener('offline', notify);
    return () => {
      removeEventListener('online', notify);
      removeEventListener('offline', notify);
    };
  },
};

/** Whether the browser has a network. */
export const reachability = {
  fetch: async (): Promise<boolean> => navigator.onLine,
  /** Calls `listener` with the current value, and again after every change. The returned function ends this. */
  subscribe(listener: (isConnected: boolean) => void): () => void {
    const tell = () => listener(navigator.onLine);
    tell();
    addEventListener('online', tell);
    addEventListener('offline', tell);
    return () => {
      removeEventListener('online', tell);
      removeEventListener('offline', tell);
    };
  },
};

/** Whether the browser has a network. */
export const reachability = {
  fetch: async (): Promise<boolean> => navigator.onLine,
  /** Tells the listener how it is, and of every change; the returned function ends that. */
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

import { Linking, Platform } from 'react-native';

/** The links that open the app: the one that started it, and those that arrive while it runs. */
export const links = {
  /** When the newest link arrived while the app was running. */
  lastLinkAt: 0,

  getInitial: (): Promise<string | null | undefined> => Linking.getInitialURL(),

  subscribe(listener: (url: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => {
      links.lastLinkAt = Date.now();
      listener(url);
    });
    return () => subscription.remove();
  },

  /** Removes a link from the browser's address. It may contain a sign-in token, which a reload would send again. */
  clearAddress(): void {
    if (Platform.OS === 'web') window.history.replaceState(window.history.state, '', '/');
  },

  /** Changes any other address to that of the start page, because only this page can be reloaded without a connection. */
  clearPath(): void {
    if (Platform.OS === 'web' && window.location.pathname !== '/') links.clearAddress();
  },
};

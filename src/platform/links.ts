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

  /**
   * Changes the browser's address to that of the start page. A link may contain a sign-in token, which a reload would
   * send again. And without a connection, only the start page can be reloaded.
   */
  clearAddress(): void {
    if (Platform.OS === 'web') window.history.replaceState(window.history.state, '', `/${window.location.hash}`);
  },
};

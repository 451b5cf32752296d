import { Linking, Platform } from 'react-native';

/** The links that open the app: the one that started it, and those that arrive while it runs. */
export const links = {
  /** When the newest one came. */
  cameAt: 0,

  getInitial: (): Promise<string | null | undefined> => Linking.getInitialURL(),

  subscribe(listener: (url: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => {
      links.cameAt = Date.now();
      listener(url);
    });
    return () => subscription.remove();
  },

  /** Takes the query out of the browser's address: it may hold a sign-in token, and a reload would send it again. */
  clearQuery(): void {
    if (Platform.OS === 'web') window.history.replaceState(window.history.state, '', window.location.pathname);
  },
};

import { Platform } from 'react-native';

/** Old browsers can't tell their tabs anything. */
const channel = Platform.OS === 'web' && globalThis.BroadcastChannel ? new BroadcastChannel('app') : undefined;

/** The browser's other tabs in which the app is open; a phone has none. */
export const otherTabs = {
  postMessage: (message: object) => channel?.postMessage(message),

  listen(listener: (message: any) => void): () => void {
    const hear = ({ data }: MessageEvent) => listener(data);
    channel?.addEventListener('message', hear);
    return () => channel?.removeEventListener('message', hear);
  },
};

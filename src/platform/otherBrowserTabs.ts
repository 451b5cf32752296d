import { Platform } from 'react-native';

/** Undefined on phones and in old browsers. */
const channel = Platform.OS === 'web' && globalThis.BroadcastChannel ? new BroadcastChannel('app') : undefined;

/** Exchanges messages with the other browser windows in which the app is open. Does nothing on phones. */
export const otherBrowserTabs = {
  postMessage: (message: object) => channel?.postMessage(message),

  listen(listener: (message: any) => void): () => void {
    const hear = ({ data }: MessageEvent) => listener(data);
    channel?.addEventListener('message', hear);
    return () => channel?.removeEventListener('message', hear);
  },
};

import { useRef } from 'react';
import { WebView } from 'react-native-webview';
import { openExternal } from '@/platform/openExternal';

/** A web page that plays a video automatically. Links in it open outside the app. */
export function VideoPage({ url: address }: { url: string }) {
  const view = useRef<WebView<object>>(null);
  return (
    <WebView
      ref={view}
      source={{ uri: address }}
      originWhitelist={['*']}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      scalesPageToFit
      onNavigationStateChange={({ url }) => {
        if (url === address) return;
        view.current?.stopLoading();
        openExternal(url);
      }}
    />
  );
}

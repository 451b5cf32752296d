import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';

export interface ScriptFrameProps {
  /**
   * A page of the app's own, never the server's markup, because its scripts run. It reports by
   * `ReactNativeWebView.postMessage`.
   */
  html: string;
  /** On phones, the page counts as loaded from this address. */
  baseUrl?: string;
  /** In browsers, the same page is loaded from this address among the web app's own files. */
  url: string;
  onMessage: (text: string) => void;
  /** The frame's name for screen readers. */
  label: string;
  style?: StyleProp<ViewStyle>;
}

/** A page that needs scripts, such as a check that the user is human. */
export const ScriptFrame = ({ html, baseUrl, onMessage, label, style }: ScriptFrameProps) => (
  <WebView
    source={{ html, baseUrl }}
    originWhitelist={['*']}
    onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
    accessibilityLabel={label}
    style={[{ backgroundColor: 'transparent' }, style]}
  />
);

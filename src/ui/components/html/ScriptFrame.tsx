import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';

export interface ScriptFrameProps {
  /** A page of the app's own, never the server's: its scripts run. It reports by `ReactNativeWebView.postMessage`. */
  html: string;
  /** The address that the page takes itself to be at, on phones. */
  baseUrl?: string;
  /** The same page among the web app's own files, since in the browser it has to be at an address. */
  url: string;
  onMessage: (text: string) => void;
  /** What a screen reader calls the frame. */
  label: string;
  style?: StyleProp<ViewStyle>;
}

/** A page that works by a script, such as a check that a person is at the device. */
export const ScriptFrame = ({ html, baseUrl, onMessage, label, style }: ScriptFrameProps) => (
  <WebView
    source={{ html, baseUrl }}
    originWhitelist={['*']}
    onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
    accessibilityLabel={label}
    style={[{ backgroundColor: 'transparent' }, style]}
  />
);

import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { loadableUrl } from '@/platform/loadableUrl';
import { PdfLink } from './PdfLink';

/** A document in the system's viewer. On Android a link, because Android has no viewer that works inside an app. */
export const PdfView = ({ url }: { url: string }) =>
  Platform.OS === 'ios' ? (
    <WebView source={{ uri: loadableUrl(url) }} renderError={() => <PdfLink url={url} />} style={{ flex: 1 }} />
  ) : (
    <PdfLink url={url} />
  );

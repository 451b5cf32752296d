import { useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';
import { isNumeric } from '@/core/utils';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { Button, Text } from '@/ui/kit';
import { cleanHtml } from './cleanHtml';
import { type AutoHeightWebViewProps, pageOf, shownHeight } from './page';

/** Reports the content's height whenever it changes. */
const MEASURE = `(function () {
  var last = 0;
  function measure() {
    var height = Math.ceil(document.body.getBoundingClientRect().height);
    if (height !== last) window.ReactNativeWebView.postMessage(String((last = height)));
  }
  new ResizeObserver(measure).observe(document.body);
  measure();
})(); true;`;

/** Server markup or a web page at the height of its content. Links in markup open outside the app. */
export function AutoHeightWebView(props: AutoHeightWebViewProps) {
  const { source, scrollEnabled, containerStyle, onNavigationStateChange, ref } = props;
  const view = useRef<WebView>(null);
  const [content, setContent] = useState<number>();
  useImperativeHandle(ref, () => ({
    reload: () => view.current?.reload(),
    onBack: () => view.current?.goBack(),
    onForward: () => view.current?.goForward(),
  }));

  const height = shownHeight(content, props) ?? 1;
  const page = source.uri !== undefined ? { uri: source.uri } : { html: pageOf(cleanHtml(source.html ?? '')) };
  const staysInside = (url: string) => {
    if (source.uri !== undefined || url.startsWith('about:') || url.startsWith('data:')) return true;
    openExternal(url);
    return false;
  };
  return (
    <View style={[containerStyle, { height }]}>
      <WebView
        ref={view}
        source={page}
        originWhitelist={['*']}
        injectedJavaScript={MEASURE}
        onMessage={({ nativeEvent }) => {
          if (isNumeric(nativeEvent.data)) setContent(Number.parseInt(nativeEvent.data, 10));
        }}
        onShouldStartLoadWithRequest={({ url }) => staysInside(url)}
        onNavigationStateChange={onNavigationStateChange}
        scrollEnabled={scrollEnabled || (content ?? 0) > height}
        renderError={() => <LoadError uri={source.uri} />}
        style={{ height, flex: 0, opacity: 0.99, backgroundColor: 'transparent' }}
      />
    </View>
  );
}

const LoadError = ({ uri }: { uri?: string }) => (
  <View style={{ paddingBottom: 10, alignItems: 'center' }}>
    <Text center style={{ paddingVertical: 20 }}>
      {t('components.general.autoHeightWebView.OpenLinkErrorNote')}
    </Text>
    <Button small primary onPress={() => openExternal(uri)}>
      {t('components.general.autoHeightWebView.OpenInBrowser')}
    </Button>
  </View>
);

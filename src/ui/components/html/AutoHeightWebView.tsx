import { useImperativeHandle, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { AppConfig } from '@/core/AppConfig';
import { isNumeric } from '@/core/utils';
import { openExternal } from '@/platform/openExternal';
import { cleanHtml } from './cleanHtml';
import { FadeIn } from './FadeIn';
import { LoadError } from './LoadError';
import { type AutoHeightWebViewProps, guessedHeight, pageOf, shownHeight, webAddress } from './page';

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

/**
 * The addresses that open inside the view, for a web page and for markup. All others, such as phone numbers, open
 * outside the app.
 */
const PAGE = /^(https?|about|data|blob):/i;
const MARKUP = /^(about|data):/i;

/** Video players refuse to play in a page without a `Referer`. */
const referer = () => ({ Referer: AppConfig.SITE_BASE });

/** Shows the server's markup or a web page, as high as its content. Links in markup open outside the app. */
export function AutoHeightWebView(props: AutoHeightWebViewProps) {
  const { source, scrollEnabled, scalesPageToFit, containerStyle, onNavigationStateChange, ref } = props;
  const { enableAnimation = true, animationDuration = 555 } = props;
  const view = useRef<WebView<object>>(null);
  const [content, setContent] = useState<number>();
  const [hasFailed, setFailed] = useState(false);
  useImperativeHandle(ref, () => ({
    reload: () => (hasFailed ? setFailed(false) : view.current?.reload()),
    onBack: () => view.current?.goBack(),
    onForward: () => view.current?.goForward(),
  }));
  if (hasFailed) return <LoadError uri={source.uri} />;

  const isPage = source.uri !== undefined;
  const height = shownHeight(content ?? guessedHeight(source.html), props) || 1;
  const isTaller = (content ?? 0) > height;
  const staysInside = (url: string) => {
    if ((isPage ? PAGE : MARKUP).test(url)) return true;
    openExternal(url);
    return false;
  };
  return (
    <FadeIn
      isReady={!enableAnimation || content !== undefined}
      duration={enableAnimation ? animationDuration : 0}
      style={[containerStyle, { height }]}
    >
      <WebView
        ref={view}
        source={
          isPage
            ? { uri: webAddress(source.uri) ?? '', headers: referer() }
            : { html: pageOf(cleanHtml(source.html ?? '')) }
        }
        originWhitelist={['*']}
        injectedJavaScript={MEASURE}
        onMessage={({ nativeEvent }) => {
          if (isNumeric(nativeEvent.data)) setContent(Number.parseInt(nativeEvent.data, 10));
        }}
        onShouldStartLoadWithRequest={({ url }) => staysInside(url)}
        onNavigationStateChange={onNavigationStateChange}
        onError={() => {
          setFailed(true);
          props.onFail?.();
        }}
        onLoadEnd={props.onLoadEnd}
        scalesPageToFit={scalesPageToFit}
        scrollEnabled={scrollEnabled || isTaller}
        // Otherwise Android scrolls only the page around the view when the user drags the text.
        nestedScrollEnabled={isTaller && !isPage}
        style={{ height, flex: 0, opacity: 0.99, backgroundColor: 'transparent' }}
      />
    </FadeIn>
  );
}

import { useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { openExternal } from '@/platform/openExternal';
import { type AutoHeightWebViewProps, pageOf, shownHeight } from './page';

/** Scripts of the markup never run; a page of its own address needs its own. */
const MARKUP = 'allow-same-origin';
const PAGE = 'allow-same-origin allow-scripts allow-forms allow-popups';

/** Server markup or a web page at the height of its content. Links in markup open outside the app. */
export function AutoHeightWebView(props: AutoHeightWebViewProps) {
  const { source, scrollEnabled, containerStyle, ref } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [content, setContent] = useState<number>();
  const [version, setVersion] = useState(0);

  useImperativeHandle(ref, () => ({
    reload: () => setVersion(number => number + 1),
    onBack: () => frame.current?.contentWindow?.history.back(),
    onForward: () => frame.current?.contentWindow?.history.forward(),
  }));

  const observer = useRef<ResizeObserver>(undefined);
  useEffect(() => () => observer.current?.disconnect(), []);
  const handleLoad = useCallback(() => {
    const body = readableBody(frame.current);
    if (!body) return;
    observer.current?.disconnect();
    observer.current = new ResizeObserver(() => body.offsetHeight && setContent(body.offsetHeight));
    observer.current.observe(body);
    if (source.html !== undefined) body.addEventListener('click', openLink);
  }, [source.html]);

  const height = shownHeight(content ?? (source.uri ? props.minHeight : undefined), props) ?? (source.uri ? 400 : 0);
  const address = source.uri !== undefined ? { src: source.uri } : { srcDoc: pageOf(source.html ?? '') };
  return (
    <View style={[containerStyle, { height }]}>
      <iframe
        key={version}
        ref={frame}
        title=" "
        {...address}
        sandbox={source.uri !== undefined ? PAGE : MARKUP}
        onLoad={handleLoad}
        scrolling={scrollEnabled || (content ?? 0) > height || source.uri ? 'auto' : 'no'}
        style={{ border: 0, width: '100%', height: '100%', background: 'transparent' }}
      />
    </View>
  );
}

/** A page of another origin keeps its inside to itself. */
function readableBody(frame: HTMLIFrameElement | null): HTMLElement | undefined {
  try {
    return frame?.contentDocument?.body;
  } catch {
    return undefined;
  }
}

function openLink(event: MouseEvent): void {
  const link = (event.target as Element).closest?.('a[href]');
  if (!link) return;
  event.preventDefault();
  openExternal((link as HTMLAnchorElement).href);
}

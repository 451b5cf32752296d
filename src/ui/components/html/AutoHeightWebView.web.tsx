import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { t } from '@/i18n';
import { isOwnSite } from '@/platform/isOwnSite';
import { openExternal } from '@/platform/openExternal';
import { cleanHtml } from './cleanHtml';
import { FadeIn } from './FadeIn';
import { LoadError } from './LoadError';
import { type AutoHeightWebViewProps, guessedHeight, pageOf, shownHeight, webAddress } from './page';

const PAGE_HEIGHT = 400;
/**
 * Markup gets no `allow-scripts`, so its scripts never run. With `allow-same-origin` the app can measure the page and
 * handle its links. The other rights let Safari open links: see `openLink`.
 */
const MARKUP = 'allow-same-origin allow-popups allow-popups-to-escape-sandbox allow-top-navigation-by-user-activation';
const PAGE = 'allow-same-origin allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';
/** A page from the app's own address gets no scripts either, because they could reach out of the frame into the app. */
const OWN_PAGE = 'allow-same-origin allow-forms';

/** Some browsers inside other iPhone apps open no windows, so there the linked page replaces the app. */
const OPENS_NO_WINDOWS = /AppleWebKit(?!.*Safari)/.test(navigator.userAgent);
const BASE = `<base target="${OPENS_NO_WINDOWS ? '_top' : '_blank'}">`;

/** The address of the markup's own page. Without it, a link such as "#rules" would open the app a second time. */
const THIS_TEXT = 'about:srcdoc';
const withInnerLinks = (markup: string) =>
  markup.replace(/(<a\b[^>]*) href="#/g, `$1 target="_self" href="${THIS_TEXT}#`);

/** Shows the server's markup or a web page, as high as its content. Links in markup open outside the app. */
export function AutoHeightWebView(props: AutoHeightWebViewProps) {
  const { source, scrollEnabled, containerStyle, enableAnimation = true, animationDuration = 555, ref } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [content, setContent] = useState<number>();
  const [version, setVersion] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const observer = useRef<ResizeObserver>(undefined);
  useEffect(() => () => observer.current?.disconnect(), []);

  // The frame shares the history of the browser's tab, so count the steps that belong to the frame.
  const steps = useRef({ at: -1, last: -1, next: 1 }).current;
  const go = (by: 1 | -1) => {
    if (steps.at + by < 0 || steps.at + by > steps.last) return;
    steps.next = by;
    window.history.go(by);
  };
  useImperativeHandle(ref, () => ({
    reload: () => {
      steps.next = 0;
      setFailed(false);
      setVersion(number => number + 1);
    },
    onBack: () => go(-1),
    onForward: () => go(1),
  }));

  const isPage = source.uri !== undefined;
  const address = webAddress(source.uri);
  const handleLoad = () => {
    props.onLoadEnd?.();
    steps.at += steps.next;
    if (steps.next === 1) steps.last = Math.max(steps.at, steps.last);
    steps.next = 1;
    const page = readablePage(frame.current);
    props.onNavigationStateChange?.({
      url: page?.URL ?? source.uri ?? '',
      canGoBack: steps.at > 0,
      canGoForward: steps.at < steps.last,
    });
    // Scripts can't tell the browser's own error page from a page of another site. So the frame stays in any case.
    if (!page) return void isReachable(address).then(isThere => setFailed(!isThere));
    observer.current?.disconnect();
    observer.current = new ResizeObserver(() => page.body.offsetHeight && setContent(page.body.offsetHeight));
    observer.current.observe(page.body);
    if (source.html === undefined) return;
    page.addEventListener('click', openLink);
    // In Safari, these links would open an empty window.
    for (const link of page.querySelectorAll('a[href^="mailto:" i], a[href^="tel:" i]')) {
      link.setAttribute('target', '_top');
    }
  };

  const expected = isPage ? Math.max(props.minHeight ?? 0, PAGE_HEIGHT) : guessedHeight(source.html);
  const height = shownHeight(content ?? expected, props) ?? 0;
  return (
    <FadeIn
      isReady={!enableAnimation || isPage || content !== undefined}
      duration={enableAnimation ? animationDuration : 0}
      style={[containerStyle, { height }]}
    >
      {hasFailed && <LoadError uri={source.uri} />}
      <iframe
        key={version}
        ref={frame}
        title={t('components.general.autoHeightWebView.Content')}
        {...(isPage ? { src: address } : { srcDoc: pageOf(BASE + withInnerLinks(cleanHtml(source.html ?? ''))) })}
        sandbox={isPage ? (isOwnSite(address) ? OWN_PAGE : PAGE) : MARKUP}
        onLoad={handleLoad}
        scrolling={isPage || scrollEnabled || (content ?? 0) > height ? 'auto' : 'no'}
        style={{ border: 0, width: '100%', flex: 1, minHeight: 0, background: 'transparent' }}
      />
    </FadeIn>
  );
}

/** Returns true if the server replies, with any status. A few sites block this request, and count as unreachable. */
const isReachable = (uri = '') =>
  fetch(uri, { method: 'HEAD', mode: 'no-cors' }).then(
    () => true,
    () => false,
  );

/** Undefined for a page of another site, because the browser doesn't let scripts read it. */
function readablePage(frame: HTMLIFrameElement | null): Document | undefined {
  try {
    return frame?.contentDocument?.body ? frame.contentDocument : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Opens a link outside the app, or scrolls to a place in the same text. Safari calls no listeners inside a frame without
 * `allow-scripts`, so there the `target` of the link decides what happens.
 */
function openLink(event: MouseEvent): void {
  const link = (event.target as Element).closest?.<HTMLAnchorElement>('a[href]');
  if (!link) return;
  const [address, place] = link.getAttribute('href')!.split('#');
  const target = link.ownerDocument.getElementById(place ?? '');
  if (address !== THIS_TEXT) openExternal(link.href);
  // Firefox itself would scroll only the frame, but not the page around it.
  else if (target) target.scrollIntoView();
  // The browser also finds places whose names are encoded, as in "#R%C3%A4ume".
  else return;
  event.preventDefault();
}

import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { loadableUrl } from '@/platform/loadableUrl';
import { AppColors, AppFonts, AppSizes } from '@/ui/styles';

/** What the view makes of a page, whatever markup it was given. */
const STYLE = `html{color-scheme:only light}*{box-sizing:border-box}html,body{height:auto!important;min-height:0!important}p{margin:4px 0}body{margin:0;padding:4px 0;font-family:${AppFonts.base.family};font-size:12px;line-height:1.45;overflow-wrap:anywhere;color:${AppColors.textPrimary}}img,table{max-width:100%}img{height:auto}`;

/** The view is as high as its page: a page as high as its view would grow for ever. */
const withFixedHeights = (markup: string) =>
  markup.replace(/([\d.]+)[dls]?vh\b/g, (_, part) => `${Math.round((Number(part) * AppSizes.screen.height) / 100)}px`);

/** A whole page that runs no scripts around a piece of markup. */
export const pageOf = (body: string) =>
  `<!DOCTYPE html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><meta http-equiv="Content-Security-Policy" content="script-src 'none'"><style>${STYLE}</style></head><body>${withFixedHeights(body)}</body></html>`;

/** Markup of what went wrong, in a box of its own. */
export const errorBox = (markup: string) =>
  `<div style="background:#f2dede;color:#a94442;padding:4px;border:1px solid #ebcccc;border-radius:4px;margin-bottom:5px">${markup}</div>`;

export interface WebSource {
  html?: string;
  uri?: string;
}

/** The address that a page is loaded by, or nothing for any other kind of address. */
export const webAddress = (uri = '') => (/^https?:/i.test(uri) ? loadableUrl(uri) : undefined);

export interface NavigationState {
  url: string;
  canGoBack: boolean;
  canGoForward: boolean;
}

export interface AutoHeightWebViewProps {
  source: WebSource;
  /** False: the height is `defaultHeight`, whatever the page holds. */
  autoHeight?: boolean;
  defaultHeight?: number;
  minHeight?: number;
  /** The view scrolls inside when its content is taller. */
  maxHeight?: number;
  scrollEnabled?: boolean;
  /** Android: shows a page that was made for wide screens as a whole. */
  scalesPageToFit?: boolean;
  /** Fades the content in when its height is known. */
  enableAnimation?: boolean;
  animationDuration?: number;
  containerStyle?: StyleProp<ViewStyle>;
  /** In the browser the address of another site's page stays unknown: `url` is the first one then. */
  onNavigationStateChange?: (state: NavigationState) => void;
  /** The first page is there, or will not come. */
  onLoadEnd?: () => void;
  /** Phones: a page did not load. */
  onFail?: () => void;
  ref?: Ref<WebViewHandle>;
}

export interface WebViewHandle {
  reload(): void;
  onBack(): void;
  onForward(): void;
}

const LINE = { letters: 55, height: 18 };

/** Roughly how high markup will be: what stands below it hardly moves once that is known. */
export function guessedHeight(html?: string | null): number {
  const paragraphs = (html ?? '')
    .split(/<(?:br|div|h\d|li|p|tr)\b[^>]*>/i)
    .map(part => part.replace(/<[^>]*>/g, '').trim());
  const lines = paragraphs.map(text => Math.ceil(text.length / LINE.letters));
  return lines.reduce((sum, count) => sum + count, 0) * LINE.height;
}

/** The height that is shown for a content height. */
export function shownHeight(content: number | undefined, props: AutoHeightWebViewProps): number | undefined {
  const { autoHeight = true, defaultHeight, minHeight = -1, maxHeight = -1 } = props;
  if (!autoHeight || content === undefined) return defaultHeight;
  const height = maxHeight > 0 ? Math.min(content, maxHeight) : content;
  return minHeight > 0 && height !== 0 ? Math.max(height, minHeight) : height;
}

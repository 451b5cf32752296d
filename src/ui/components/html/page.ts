import { AppFonts } from '@/ui/styles';

/** What the view makes of a page, whatever markup it was given. */
const STYLE = `*{box-sizing:border-box}p{margin:4px 0}body{margin:0;padding:4px 0;font-family:${AppFonts.base.family};font-size:14px;line-height:1.45;overflow-wrap:anywhere;color:#222}img,table{max-width:100%}img{height:auto}`;

/** A whole page that runs no scripts around a piece of markup. */
export const pageOf = (body: string) =>
  `<!DOCTYPE html><html><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><meta http-equiv="Content-Security-Policy" content="script-src 'none'"><style>${STYLE}</style></head><body>${body}</body></html>`;

export interface WebSource {
  html?: string;
  uri?: string;
}

export interface AutoHeightWebViewProps {
  source: WebSource;
  /** False: the height is `defaultHeight`, whatever the page holds. */
  autoHeight?: boolean;
  defaultHeight?: number;
  minHeight?: number;
  maxHeight?: number;
  scrollEnabled?: boolean;
  containerStyle?: object;
  onNavigationStateChange?: (state: { url: string; canGoBack: boolean; canGoForward: boolean }) => void;
  ref?: React.Ref<WebViewHandle>;
}

export interface WebViewHandle {
  reload(): void;
  onBack(): void;
  onForward(): void;
}

/** The height that is shown for a content height. */
export function shownHeight(content: number | undefined, props: AutoHeightWebViewProps): number | undefined {
  const { autoHeight = true, defaultHeight, minHeight = -1, maxHeight = -1 } = props;
  if (!autoHeight || content === undefined) return defaultHeight;
  const height = maxHeight > 0 ? Math.min(content, maxHeight) : content;
  return minHeight > 0 && height !== 0 ? Math.max(height, minHeight) : height;
}

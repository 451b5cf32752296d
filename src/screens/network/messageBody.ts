import { escapeStrayBrackets } from '@/ui/components/html/cleanHtml';

/** Returns the body of a staff message: its text or, if it has images, markup with the images below the text. */
export function writeBody(text: string, images: string[]): string {
  if (!images.length) return text;
  return `<div><p>${text}</p><div>${images.map(path => `<img alt="" src="${path}" >`).join('')}</div></div>`;
}

export function readBody(written?: string | null): { text: string; images: string[] } {
  const body = written ?? '';
  const [, text = body, markup = ''] = /^<div><p>(.*)<\/p><div>((?:<img [^>]*>)+)<\/div><\/div>$/s.exec(body) ?? [];
  return { text, images: Array.from(markup.matchAll(/src="([^"]*)"/g), ([, path = '']) => path) };
}

/** Matches any tag, except those for words within a line, such as `<b>`. */
const BLOCKS = /<(?!\/?(?:a|b|em|i|span|strong|u)\b)/i;

/** Returns the body as markup. In typed text, line breaks become `<br>`. */
export function bodyHtml(body?: string | null): string {
  const { text, images } = readBody(body);
  const html = escapeStrayBrackets(text);
  return writeBody(BLOCKS.test(html) ? html : html.replaceAll('\n', '<br>'), images);
}

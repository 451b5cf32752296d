import { showTypedSigns } from '@/ui/components/html/cleanHtml';

/** The body of a staff message: its text, with images as markup that has them below it. */
export function writeBody(text: string, images: string[]): string {
  if (!images.length) return text;
  return `<div><p>${text}</p><div>${images.map(path => `<img alt="" src="${path}" >`).join('')}</div></div>`;
}

export function readBody(written?: string | null): { text: string; images: string[] } {
  const body = written ?? '';
  const [, text = body, markup = ''] = /^<div><p>(.*)<\/p><div>((?:<img [^>]*>)+)<\/div><\/div>$/s.exec(body) ?? [];
  return { text, images: Array.from(markup.matchAll(/src="([^"]*)"/g), ([, path = '']) => path) };
}

/** Markup other than that of words in a line, such as bold ones. */
const BLOCKS = /<(?!\/?(?:a|b|em|i|span|strong|u)\b)/i;

/** The body as a page: typed text keeps its lines, while markup has its own. */
export function bodyHtml(body?: string | null): string {
  const { text, images } = readBody(body);
  const html = showTypedSigns(text);
  return writeBody(BLOCKS.test(html) ? html : html.replaceAll('\n', '<br>'), images);
}

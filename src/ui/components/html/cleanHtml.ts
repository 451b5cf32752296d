const words = (text: string) => new Set(text.split(' '));
const TAGS = words(
  'a abbr b blockquote br caption center cite code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s small span strike strong sub sup table tbody td tfoot th thead tr u ul',
);
const ATTRIBUTES = words(
  'align alt bgcolor border cellpadding cellspacing class color colspan dir height href id rowspan size src style target title valign width',
);
const ADDRESS = /^(https?:|mailto:|tel:|\/|#|data:image\/(png|jpe?g|gif|webp);)/i;
/** What a style could load or run something with. */
const UNSAFE_STYLE = /url\(|image-set|expression|import|behavior|binding|javascript|[\\<]/i;

const COMMENT = /<!--[\s\S]*?(?:-->|$)/g;
const STYLE = /<style\b[^>]*>([\s\S]*?)<\/style\s*>/gi;
/** Elements whose content is no text of the page. */
const WHOLE = /<(script|style|iframe|object|embed|template|noscript|svg|math|title)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;
const MARKUP = /<(\/?)([a-z][a-z0-9]*)((?:"[^"]*"|'[^']*'|[^'">])*)(>|$)|</gi;
const ATTRIBUTE = /([a-z-]+)\s*=\s*("[^"]*"|'[^']*'|[^\s"'>]+)/gi;

const character = (code: number) => (code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : ' ');
const NAMED: Record<string, string> = { colon: ':', lpar: '(', bsol: '\\', amp: '&' };
const decode = (text: string) =>
  text
    .replace(/&#x([0-9a-f]+);?/gi, (_, code) => character(Number.parseInt(code, 16)))
    .replace(/&#(\d+);?/g, (_, code) => character(Number(code)))
    .replace(/&(colon|lpar|bsol|amp|tab|newline);/gi, (_, name) => NAMED[name.toLowerCase()] ?? '');

function isSafe(name: string, value: string): boolean {
  const plain = [...decode(value)].filter(letter => letter > ' ').join('');
  if (name === 'href' || name === 'src') return ADDRESS.test(plain);
  return name !== 'style' || !UNSAFE_STYLE.test(plain);
}

function cleanAttributes(text: string): string {
  let kept = '';
  for (const [, name = '', quoted = ''] of text.matchAll(ATTRIBUTE)) {
    const value = quoted.replace(/^["']|["']$/g, '');
    const key = name.toLowerCase();
    if (ATTRIBUTES.has(key) && isSafe(key, value)) kept += ` ${key}="${value.replace(/"/g, '&quot;')}"`;
  }
  return kept;
}

/** The server's markup with nothing in it that runs: known elements, known attributes, plain addresses and styles. */
export function cleanHtml(html: string): string {
  let styles = '';
  const body = html
    .replace(COMMENT, '')
    .replace(STYLE, (_element, css) => {
      if (!UNSAFE_STYLE.test(css)) styles += `<style>${css}</style>`;
      return '';
    })
    .replace(WHOLE, '')
    .replace(MARKUP, (_markup, close, tag, attributes) => {
      if (!tag) return '&lt;';
      const name = tag.toLowerCase();
      if (!TAGS.has(name)) return '';
      return close ? `</${name}>` : `<${name}${cleanAttributes(attributes)}>`;
    });
  return styles + body;
}

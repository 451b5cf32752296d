const TAGS =
  'a abbr b blockquote br caption center cite code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s small span strike strong sub sup table tbody td tfoot th thead tr u ul';
const ALLOWED = new Set(TAGS.split(' '));
const ATTRIBUTES = new Set(
  'align alt bgcolor border cellpadding cellspacing color colspan dir height href rowspan size src style target title valign width'.split(
    ' ',
  ),
);
const ADDRESS = /^(https?:|mailto:|tel:|\/|#|data:image\/(png|jpe?g|gif|webp);)/i;
const COMMENT = /<!--[\s\S]*?(?:-->|$)/g;
const MARKUP = /<(\/?)([a-z][a-z0-9]*)((?:"[^"]*"|'[^']*'|[^'">])*)(>|$)|</gi;
const ATTRIBUTE = /([a-z-]+)\s*=\s*("[^"]*"|'[^']*'|[^\s"'>]+)/gi;
/** Elements whose content is no text of the page. */
const WHOLE = /<(script|style|iframe|object|embed|template|noscript|svg|math|title)\b[\s\S]*?(?:<\/\1\s*>|$)/gi;

const decode = (text: string) =>
  text
    .replace(/&#x([0-9a-f]+);?/gi, (_, code) => String.fromCodePoint(Number.parseInt(code, 16) || 32))
    .replace(/&#(\d+);?/g, (_, code) => String.fromCodePoint(Number(code) || 32))
    .replace(/&(colon|tab|newline);/gi, (_, name) => (name.toLowerCase() === 'colon' ? ':' : ''));

function isSafe(name: string, value: string): boolean {
  const plain = [...decode(value)].filter(character => character > ' ').join('');
  if (name === 'href' || name === 'src') return ADDRESS.test(plain);
  return name !== 'style' || !/url\(|expression|import|javascript|\\/i.test(plain);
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

/** The server's markup with nothing in it that runs: known elements, known attributes, plain addresses. */
export function cleanHtml(html: string): string {
  const visible = html.replace(COMMENT, '').replace(WHOLE, '');
  return visible.replace(MARKUP, (_markup, close, tag, attributes) => {
    if (!tag) return '&lt;';
    const name = tag.toLowerCase();
    if (!ALLOWED.has(name)) return '';
    return close ? `</${name}>` : `<${name}${cleanAttributes(attributes)}>`;
  });
}

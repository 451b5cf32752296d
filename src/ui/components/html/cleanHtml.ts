import { AppConfig } from '@/core/AppConfig';
import { loadableUrl } from '@/platform/loadableUrl';

const words = (text: string) => new Set(text.split(' '));
const TAGS = words(
  'a abbr b blockquote br caption center cite code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre q s small span strike strong sub sup table tbody td tfoot th thead tr u ul',
);
const ATTRIBUTES = words(
  'align alt bgcolor border cellpadding cellspacing class color colspan dir height href id rowspan size src style title valign width',
);
const ADDRESS = /^(https?:|mailto:|tel:|\/|#|data:image\/(png|jpe?g|gif|webp);)/i;
/** Parts of a style that could load or run something. */
const UNSAFE_STYLE = /url\(|image-set|expression|import|behavior|binding|javascript|[\\<]/i;

/** Comments, and what browsers read as comments: "<!DOCTYPE html>", "<?xml ...>", "<![endif]>". */
const COMMENT = /<!--[\s\S]*?(?:-->|$)|<[!?][[a-z][^>]*>/gi;
const STYLE = /<style\b[^>]*>([\s\S]*?)<\/style\s*>/gi;
/**
 * Elements that are removed with their content. Only a `<video>` keeps its content, except for its sources: it is a
 * text for browsers that can't play the video.
 */
const REMOVED_ELEMENT =
  /<(?:(script|style|iframe|object|template|noscript|svg|math|title)\b[\s\S]*?(?:<\/\1\s*>|$)|embed\b[^>]*>|video\b[^>]*>(?:\s*<source\b[^>]*>)*)/gi;
/** Videos, maps and the like, which become links. Invisible frames, such as visitor counters, don't. */
const EMBEDDED_PAGE =
  /^<(?:iframe|object|embed|video)\b(?![^>]*(?:display:\s*none|\s(?:height|width)\s*=\s*["']?[01](?![\d.%])))/i;
const MARKUP = /<(\/?)([a-z][a-z0-9]*)((?:"[^"]*"|'[^']*'|[^'">])*)(>|$)|</gi;
/** A complete tag, or else a single "<", as in "A<B" or "<coach@a.test>". */
const TAG_OR_BRACKET =
  /<(?:!--|!doctype|\/?([a-z][a-z0-9]*(?::[a-z]+)?)(?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>]+))?)*\s*\/?>)|</gi;
/** Elements that often come with pasted markup. `cleanHtml` removes them. */
const REMOVED_TAG =
  /^(body|embed|form|head|html|iframe|link|math|meta|noscript|object|script|style|svg|template|title|o:p)$/;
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

/** Completes an address such as "/rules" with the site's, because on phones markup has no address of its own. */
const absoluteUrl = (address: string) =>
  address.startsWith('//') ? `https:${address}` : address.startsWith('/') ? AppConfig.SITE_BASE + address : address;

const unquoted = (value: string) => value.replace(/^["']|["']$/g, '').trim();

/** Replaces an embedded page or video with a link, which opens outside the app. */
function linkTo(frame: string): string {
  const [, address = ''] = /\s(?:src|data)\s*=\s*("[^"]*"|'[^']*'|[^\s"'>]+)/i.exec(frame) ?? [];
  const [, host] = /^https?:\/\/([^/?#]+)/i.exec(absoluteUrl(unquoted(address))) ?? [];
  return host ? `<div><a href=${address}>${host}</a></div>` : '';
}

function cleanAttributes(text: string): string {
  let kept = '';
  for (const [, name = '', quoted = ''] of text.matchAll(ATTRIBUTE)) {
    const value = unquoted(quoted);
    // Older texts mark the place of a link such as "#rules" with `<a name="rules">`.
    const key = name.toLowerCase().replace(/^name$/, 'id');
    if (!ATTRIBUTES.has(key) || !isSafe(key, value)) continue;
    const whole = key === 'href' ? absoluteUrl(value) : key === 'src' ? loadableUrl(absoluteUrl(value)) : value;
    kept += ` ${key}="${whole.replace(/"/g, '&quot;')}"`;
  }
  return kept;
}

/** For text that a user has typed. Each "<" that begins no known element is shown as a "<". */
export const escapeStrayBrackets = (text: string): string =>
  text.replace(TAG_OR_BRACKET, (sign, name = '') =>
    sign.startsWith('<!') || TAGS.has(name.toLowerCase()) || REMOVED_TAG.test(name.toLowerCase())
      ? sign
      : `&lt;${sign.slice(1)}`,
  );

/**
 * Removes everything from the server's markup that could run. Only known elements and attributes, and safe addresses
 * and styles stay.
 */
export function cleanHtml(html: string): string {
  let styles = '';
  const body = html
    .replace(COMMENT, '')
    .replace(STYLE, (_element, css) => {
      if (!UNSAFE_STYLE.test(css)) styles += `<style>${css}</style>`;
      return '';
    })
    .replace(REMOVED_ELEMENT, element => (EMBEDDED_PAGE.test(element) ? linkTo(element) : ''))
    .replace(MARKUP, (_markup, close, tag, attributes) => {
      if (!tag) return '&lt;';
      const name = tag.toLowerCase();
      if (!TAGS.has(name)) return '';
      return close ? `</${name}>` : `<${name}${cleanAttributes(attributes)}>`;
    });
  return styles + body;
}

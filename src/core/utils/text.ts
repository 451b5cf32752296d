/** The English ordinal ending of a number: 1st, 2nd, 3rd, 4th, 11th. A text that is no positive number has none. */
export function getENNumSeqSuffix(value: number | string): string {
  const number = Number(value);
  if (typeof value !== 'number' && !(number > 0)) return '';
  const isTeen = Math.floor(number / 10) % 10 === 1;
  return (!isTeen && ['', 'st', 'nd', 'rd'][number % 10]) || 'th';
}

interface Named {
  firstName?: string | null;
  lastName?: string | null;
}

/** A member's whole name; the server may know only a part of it. */
export const memberName = ({ firstName, lastName }: Named): string => [firstName, lastName].filter(Boolean).join(' ');

export function subString(text: string, start: number, end: number, hasEllipsis?: boolean): string {
  if (text.length <= start + end) return text.slice(start);
  return text.slice(start, end) + (hasEllipsis ? '...' : '');
}

/** A whole page around server-written markup, for the web view that shows it. */
export const formatToHtmlString = (fragment: string): string =>
  `<!DOCTYPE html><html><head><style>*{box-sizing:border-box}p{margin-top:4px;margin-bottom:4px}</style></head>` +
  `<body><div style="font-size:12px;padding:4px">${fragment}</div></body></html>`;

export const replaceHttpToFitHttpsInHtml = (html?: string | null): string =>
  (html ?? '').replaceAll('="http://', '="https://').replaceAll("='http://", "='https://");

/** One pass of percent-decoding; a text with a broken escape stays as it is. */
export function decodeURL(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Whether the first version is the newer one. Of two versions that agree, the one with more parts is. */
export function isVersionNewerThan(version?: string | null, other?: string | null): boolean {
  if (!version || !other) return false;
  const parts = version.split('.');
  const otherParts = other.split('.');
  for (let index = 0; index < Math.max(parts.length, otherParts.length); index++) {
    const part = parts[index];
    const otherPart = otherParts[index];
    if (part === undefined) return false;
    if (otherPart === undefined) return true;
    const difference = Number.parseInt(part, 10) - Number.parseInt(otherPart, 10);
    if (difference) return difference > 0;
  }
  return false;
}

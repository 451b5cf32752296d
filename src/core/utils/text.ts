/** The English ending of an ordinal number: 1st, 2nd, 3rd, 4th, 11th. Empty if a text isn't a positive number. */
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

/** A member's full name. The server may have only a part of it. */
export const memberName = ({ firstName, lastName }: Named): string => [firstName, lastName].filter(Boolean).join(' ');

/** Returns a part of a text. Most emojis count as one character, so they are not cut in two. */
export function subString(text: string, start: number, end: number, hasEllipsis?: boolean): string {
  const characters = [...text];
  if (characters.length <= start + end) return characters.slice(start).join('');
  return characters.slice(start, end).join('') + (hasEllipsis ? '...' : '');
}

/** Puts the server's markup into a complete HTML page, for a web view. */
export const formatToHtmlString = (fragment: string): string =>
  `<!DOCTYPE html><html><head><style>*{box-sizing:border-box}p{margin-top:4px;margin-bottom:4px}</style></head>` +
  `<body><div style="font-size:12px;padding:4px">${fragment}</div></body></html>`;

export const replaceHttpToFitHttpsInHtml = (html?: string | null): string =>
  (html ?? '').replaceAll('="http://', '="https://').replaceAll("='http://", "='https://");

/** Decodes percent-encoding once. A text with an invalid escape stays unchanged. */
export function decodeURL(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Whether `version` is newer than `other`. If all common parts are equal, the one with more parts is newer. */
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

import { AppConfig } from '@/core/AppConfig';

/** Where the student ID is in the data of a card or code. Numbers are stored as texts. Missing ones are read as NaN. */
export interface RuleDetails {
  start?: string;
  theChar?: string;
  length?: string;
  fromCharLength?: string;
  endOnChar?: string;
  /** If "1", and the rule ends by a length, the start is searched from the end of the text. */
  fromEnd?: string;
  /** If "1" to "3", only that track of a card is used, with the `fromTrack…` fields below. */
  fromTrack?: string;
  fromTrackStart?: string;
  fromTrackStartFromChar?: string;
  fromTrackLength?: string;
  fromTrackStartFromCharLength?: string;
  fromTrackEndOnChar?: string;
}

export interface SwipeCardRule {
  swipeCardRuleType?: number;
  swipeCardRuleEndType?: number;
  swipeCardRuleDetails?: RuleDetails;
}

export interface ScanCodeRule {
  scanCodeRuleType?: number;
  scanCodeRuleEndType?: number;
  scanCodeRuleDetails?: RuleDetails;
}

export const RuleStartType = { ByPosition: 0, ByChar: 1, AnySpecialChar: 2 } as const;
export const RuleEndType = { ByLength: 0, ByChar: 1, AnySpecialChar: 2 } as const;

/** The fields of `RuleDetails` that a rule uses: for the whole text, or for a single track. */
export const DETAIL_NAMES = {
  whole: {
    start: 'start',
    theChar: 'theChar',
    length: 'length',
    fromCharLength: 'fromCharLength',
    endOnChar: 'endOnChar',
  },
  track: {
    start: 'fromTrackStart',
    theChar: 'fromTrackStartFromChar',
    length: 'fromTrackLength',
    fromCharLength: 'fromTrackStartFromCharLength',
    endOnChar: 'fromTrackEndOnChar',
  },
} as const;

interface RuleExtent {
  text: string;
  start: number;
  length: number;
  fromEnd: boolean;
}

const SPECIAL = /[^A-Za-z0-9]/;
const numberOf = (value: unknown) => Number.parseInt(String(value ?? ''), 10);

/** The tracks of a magnetic card: the first ends with "?", the second begins with ";" and ends with "?". */
export function getTracksFromData(data = ''): [string, string, string] {
  const first = data.indexOf('?;') + 1 || data.length;
  const second = data.indexOf('?', first) + 1 || data.length;
  return [data.slice(0, first), data.slice(first, second), data.slice(second)];
}

/** Returns true if a track ends before one has begun: the card was swiped before the app was listening. */
export const isCutOff = (data: string) => /^[^%;+?]*\?/.test(data);

/**
 * The position of the first `character` at or after `from`, or -1. Without `character`, it finds the first special
 * character.
 */
function find(text: string, character: string | undefined, from: number): number {
  if (character !== undefined) return character.length === 1 ? text.indexOf(character, from) : -1;
  const at = text.slice(from).search(SPECIAL);
  return at < 0 ? -1 : at + from;
}

function extentOf(data: string, startType: unknown, endType: unknown, details?: RuleDetails): RuleExtent | undefined {
  if (startType === undefined || startType === null || !details) return;
  const [from, to] = [numberOf(startType), numberOf(endType)];
  const track = numberOf(details.fromTrack);
  const isTrack = track >= 1 && track <= 3;
  const text = isTrack ? getTracksFromData(data)[track - 1]! : data;
  const names = DETAIL_NAMES[isTrack ? 'track' : 'whole'];
  const theChar = details[names.theChar];
  const fromEnd = numberOf(details.fromEnd) === 1 && to === RuleEndType.ByLength;

  let anchor: number;
  if (from === RuleStartType.ByPosition) anchor = numberOf(details[names.start]);
  else if (from === RuleStartType.ByChar && theChar?.length === 1) {
    anchor = fromEnd ? text.lastIndexOf(theChar) : text.indexOf(theChar);
  } else if (from === RuleStartType.AnySpecialChar) anchor = find(text, undefined, 0);
  else return;
  if (anchor < 0) return;
  const begin = from === RuleStartType.ByPosition ? anchor : anchor + 1;

  if (to === RuleEndType.ByLength) {
    const count = numberOf(details[from === RuleStartType.ByChar ? names.fromCharLength : names.length]);
    return { text, start: begin, length: count, fromEnd: fromEnd && from === RuleStartType.ByPosition };
  }
  if (to !== RuleEndType.ByChar && to !== RuleEndType.AnySpecialChar) return;
  // If no start is set, the ID begins at the start of the text. Then even the text's first character can end it.
  const character = to === RuleEndType.ByChar ? (details[names.endOnChar] ?? '') : undefined;
  const end = find(text, character, anchor + 1 || 0);
  return end < 0 ? undefined : { text, start: begin, length: end - (begin || 0), fromEnd: false };
}

/** Returns the part of the data that the rule selects, or all data if the rule doesn't match. */
function cut(data: string, extent?: RuleExtent): string {
  if (!extent) return data;
  const { text, start, length, fromEnd } = extent;
  const begin = Number.isNaN(start) ? 0 : Math.max(fromEnd ? text.length - start : start, 0);
  return text.slice(begin, begin + Math.max(length || 0, 0));
}

const extentOnCard = (data: string, rule?: SwipeCardRule | null) =>
  extentOf(data, rule?.swipeCardRuleType, rule?.swipeCardRuleEndType, rule?.swipeCardRuleDetails);

export const studentIdOnCard = (data: string, rule?: SwipeCardRule | null): string =>
  cut(data, extentOnCard(data, rule));

/**
 * Returns true if the data contains the whole ID. If `start` counts from the end, the ID may be shorter than the rule
 * says.
 */
export function isCardReadable(data: string, rule?: SwipeCardRule | null): boolean {
  const extent = extentOnCard(data, rule);
  return !!extent && !(extent.text.length < extent.start + (extent.fromEnd ? 0 : extent.length));
}

/** Ignores the rule's `fromTrack`, because codes have no tracks. */
export function studentIdInCode(code: string, rule?: ScanCodeRule | null): string {
  const details = rule?.scanCodeRuleDetails && { ...rule.scanCodeRuleDetails, fromTrack: undefined };
  return cut(code, extentOf(code, rule?.scanCodeRuleType, rule?.scanCodeRuleEndType, details));
}

/** The host name of a site. `site` may be a whole address, and have a port. */
const hostOf = (site: string): string =>
  site
    .trim()
    .toLowerCase()
    .replace(/^https?:\/\//, '')
    .replace(/[:/].*/, '');

/**
 * Returns true if this platform has issued the code. The code may name only the end of our host name, such as "a.test"
 * for "www.a.test".
 */
function isIssuedHere(buildFrom: unknown): boolean {
  const issuer = typeof buildFrom === 'string' ? hostOf(buildFrom) : '';
  const hosts = [AppConfig.SITE_BASE, ...AppConfig.MEMBER_QR_HOSTS.split(',')].map(hostOf);
  return issuer !== '' && hosts.some(host => host === issuer || (issuer.includes('.') && host.endsWith(`.${issuer}`)));
}

/**
 * Reads the code of a member's virtual ID card. `buildFrom` names the site that issued the code. `id` is only set if
 * that site is one of ours.
 */
export function readMemberCode(code: string): { buildFrom?: string; id?: string } {
  let payload: { buildFrom?: string; id?: string } | null;
  try {
    payload = JSON.parse(code);
  } catch {
    return { buildFrom: 'Unknown' };
  }
  const { buildFrom, id } = payload ?? {};
  return isIssuedHere(buildFrom) ? { buildFrom, id } : { buildFrom };
}

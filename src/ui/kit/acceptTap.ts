import type { GestureResponderEvent } from 'react-native';
import { blockTapsOnChange } from './blockTapsOnChange';

/** The second half of a double tap comes this soon, and this close. */
const SOON = 400;
const REACH = 24;

/** What a window has just brought under the finger counts once that has left the place alone for so long. */
const REST = 600;
const AROUND = 48;

interface TapTarget {
  /** What had counted when the button was first drawn; without it, each tap finds it new. */
  since?: TapCounts;
  /** It stands in a window over the page. */
  isInModal?: boolean;
  /** Buttons of one kind are the same to the finger, whichever page they stand on. */
  kind?: string;
  /** It shows whether it is on, and is the same button either way. */
  isTick?: boolean;
  /** One of a picker's, which saves nothing yet. */
  isOption?: boolean;
}

/** How many taps have counted, and how many of them in windows. */
interface TapCounts {
  all: number;
  inModals: number;
}
const ALWAYS_NEW: TapCounts = { all: Number.POSITIVE_INFINITY, inModals: 0 };
let taps: TapCounts = { all: 0, inModals: 0 };
export const getTapCounts = () => taps;

/** The last tap, whether it counted or not. */
let touched = { at: -REST, x: 0, y: 0 };
/** For taps that no `Pressable` takes: a window's new answers wait for that finger too. */
export const recordTap = ({ timeStamp, pageX, pageY }: Pick<MouseEvent, 'timeStamp' | 'pageX' | 'pageY'>) => {
  touched = { at: timeStamp, x: pageX, y: pageY };
};

let last = { at: -SOON, x: 0, y: 0, look: '' } as {
  at: number;
  x: number;
  y: number;
  look: string;
  kind?: string;
  button: Element;
  box: DOMRect;
};

const ICONS = /[\ue000-\uf8ff\u{f0000}-\u{10ffff}]/gu;

/** What a button says, else its icon; its counts may change between two taps that both count. */
function lookOf(button: Element): string {
  const text = button.textContent.replace(/\d/g, '');
  return text.replace(ICONS, '').trim() || text;
}

/** Whether a button that is pressed now was there too when the last tap fell on the one beside it, which hasn't moved. */
function wasBeside(x: number, y: number, since: TapCounts): boolean {
  const { left, top, right, bottom } = last.box;
  const now = last.button.getBoundingClientRect();
  const isStill = now.width > 0 && now.left === left && now.top === top;
  return since.all < taps.all && isStill && !(x >= left && x <= right && y >= top && y <= bottom);
}

/**
 * Whether a finger means the button that it has pressed. The second half of a double tap means what the first half
 * pressed: a button that wasn't at that place when it fell takes no press, nor does one that says something else by then.
 * A window may ask for more than can be taken back, so its new answers wait until the finger has rested.
 */
export function acceptTap(event: GestureResponderEvent, target: TapTarget = {}): boolean {
  const { pageX: x, pageY: y, timestamp, timeStamp, detail }: any = event?.nativeEvent ?? {};
  const at: number | undefined = timestamp ?? timeStamp;
  if (x === undefined || at === undefined || detail === 0) return true; // a keyboard's, or a screen reader's
  const { since = ALWAYS_NEW, kind, isInModal, isTick, isOption } = target;
  const isNewAnswer = isInModal && since.inModals === taps.inModals && !isTick && !isOption;
  const isRestless = at - touched.at < REST && Math.hypot(x - touched.x, y - touched.y) < AROUND;
  touched = { at, x, y };
  if (isNewAnswer && isRestless) return false;
  const button = event.currentTarget as unknown as Element;
  const look = isTick ? '' : lookOf(button);
  const isSecondHalf = at - last.at < SOON && Math.hypot(x - last.x, y - last.y) < REACH;
  const isSame = button === last.button || (kind !== undefined && kind === last.kind);
  if (isSecondHalf && !(isSame ? look === last.look : wasBeside(x, y, since))) return false;
  taps = { all: taps.all + 1, inModals: taps.inModals + (isInModal ? 1 : 0) };
  last = { at, x, y, look, kind, button, box: button.getBoundingClientRect() };
  blockTapsOnChange(x, y, SOON, recordTap);
  return true;
}

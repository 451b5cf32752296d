import type { GestureResponderEvent } from 'react-native';
import { blockTapsOnChange } from './blockTapsOnChange';

/** A tap this soon (ms) after a press, and this close to it (pixels), is the second half of a double tap. */
const DOUBLE_TAP = { time: 400, distance: 24 };
/** A new dialog is not answered by a tap that follows another one this soon (ms), and this close to it (pixels). */
const HURRY = { time: 600, distance: 48 };

interface Tap {
  at: number;
  x: number;
  y: number;
}

interface TapTarget {
  /**
   * The counts when the button was first rendered. Without them, the second half of a double tap that began on another
   * button never presses this one.
   */
  initialCounts?: TapCounts;
  /** The button is in a dialog over the page. */
  isInModal?: boolean;
  /** Buttons of the same kind count as one button, even on different pages. Example: the Back buttons. */
  kind?: string;
  /** The button is a check box or a switch. It stays the same button when its text changes. */
  isToggle?: boolean;
  /** The button is an option of a picker that saves nothing yet. */
  isOption?: boolean;
}

/** How many taps have pressed a button, in all and in dialogs. */
interface TapCounts {
  all: number;
  inModals: number;
}
let counts: TapCounts = { all: 0, inModals: 0 };
export const getTapCounts = () => counts;

/** The newest tap, even if it pressed nothing. */
let lastTap: Tap | undefined;
/** Call this for taps that no `Pressable` receives, because a new dialog has to know of them too. */
export const recordTap = ({ timeStamp, pageX, pageY }: Pick<MouseEvent, 'timeStamp' | 'pageX' | 'pageY'>) => {
  lastTap = { at: timeStamp, x: pageX, y: pageY };
};

/** The newest tap that pressed a button, with the button as it was then. */
let lastPress: (Tap & { button: Element; kind?: string; label: string; box: DOMRect }) | undefined;

/**
 * Presses a button, unless the user can't have meant it: people tap twice or in a hurry, and the button may have
 * appeared under the finger only a moment ago.
 */
export function pressIfIntended(
  event: GestureResponderEvent,
  press: (event: GestureResponderEvent) => void,
  target: TapTarget = {},
) {
  const tap = tapOf(event);
  // Keyboards and screen readers press exactly the button that they have chosen.
  if (!tap) return press(event);
  const button = event.currentTarget as unknown as Element;
  const isIntended = !isTooSoon(tap, target) && !isMeantForOther(tap, button, target);
  lastTap = tap;
  if (!isIntended) return;
  counts = { all: counts.all + 1, inModals: counts.inModals + (target.isInModal ? 1 : 0) };
  lastPress = {
    ...tap,
    button,
    kind: target.kind,
    label: visibleLabelOf(button, target),
    box: button.getBoundingClientRect(),
  };
  blockTapsOnChange(tap.x, tap.y, DOUBLE_TAP.time, recordTap);
  press(event);
}

/** Returns nothing if no finger or mouse has caused the event. */
function tapOf(event: GestureResponderEvent): Tap | undefined {
  const { pageX: x, pageY: y, timestamp, timeStamp, detail }: any = event?.nativeEvent ?? {};
  const at: number | undefined = timestamp ?? timeStamp;
  return x === undefined || at === undefined || detail === 0 ? undefined : { at, x, y };
}

const follows = (tap: Tap, earlier: Tap | undefined, { time, distance }: typeof HURRY) =>
  !!earlier && tap.at - earlier.at < time && Math.hypot(tap.x - earlier.x, tap.y - earlier.y) < distance;

/**
 * Did the tap come before the user can have read the dialog? Its answer may not be reversible, so the first press in a
 * new dialog has to wait until the finger has rested. Toggles and picker options can be changed again: they don't wait.
 */
function isTooSoon(tap: Tap, { initialCounts, isInModal, isToggle, isOption }: TapTarget): boolean {
  const isNewAnswer = isInModal && initialCounts?.inModals === counts.inModals && !isToggle && !isOption;
  return !!isNewAnswer && follows(tap, lastTap, HURRY);
}

/**
 * Was the tap the second half of a double tap, and meant for another button than the one it hit? It was if the button
 * has changed its text since the first half, or has only just appeared or moved there.
 */
function isMeantForOther(tap: Tap, button: Element, target: TapTarget): boolean {
  if (!lastPress || !follows(tap, lastPress, DOUBLE_TAP)) return false;
  const isSame = button === lastPress.button || (target.kind !== undefined && target.kind === lastPress.kind);
  return isSame ? visibleLabelOf(button, target) !== lastPress.label : !wasBeside(tap, lastPress, target.initialCounts);
}

/**
 * Was the tapped button already beside the pressed one at that press? If so, the user has moved on to it on purpose.
 */
function wasBeside({ x, y }: Tap, { button, box }: NonNullable<typeof lastPress>, initialCounts?: TapCounts): boolean {
  const { left, top, right, bottom } = box;
  const now = button.getBoundingClientRect();
  const isStill = now.width > 0 && now.left === left && now.top === top;
  return (
    !!initialCounts &&
    initialCounts.all < counts.all &&
    isStill &&
    !(x >= left && x <= right && y >= top && y <= bottom)
  );
}

const ICONS = /[\ue000-\uf8ff\u{f0000}-\u{10ffff}]/gu;

/** A button's text, or its icon if it has no text. Digits are left out, because a press may change a count. */
function visibleLabelOf(button: Element, { isToggle }: TapTarget): string {
  if (isToggle) return '';
  const text = button.textContent.replace(/\d/g, '');
  return text.replace(ICONS, '').trim() || text;
}

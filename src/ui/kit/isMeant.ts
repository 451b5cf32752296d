import { Children, isValidElement, type ReactNode } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { coverChanges } from './coverChanges';

/** The second half of a double tap comes this soon, and this close. */
const SOON = 400;
const REACH = 24;

let last = { at: -SOON, x: 0, y: 0, on: '' };

/** What a button says; its counts may change between two taps that both count. */
const wordsIn = (label: ReactNode): string =>
  Children.toArray(label)
    .map(part => (isValidElement<{ children?: ReactNode }>(part) ? wordsIn(part.props.children) : String(part)))
    .join(' ')
    .replace(/\d/g, '');

/**
 * Whether a finger means the button that it has pressed. The second half of a double tap means what the first half
 * pressed: what has appeared or moved there since takes no press, nor does a button that says something else by then.
 */
export function isMeant(event: GestureResponderEvent, button: string, label?: ReactNode): boolean {
  const { pageX: x, pageY: y, timestamp, timeStamp, detail }: any = event?.nativeEvent ?? {};
  const at: number | undefined = timestamp ?? timeStamp;
  if (x === undefined || at === undefined || detail === 0) return true; // a keyboard's, or a screen reader's
  const on = `${button} ${wordsIn(label)}`;
  const isSecondHalf = at - last.at < SOON && Math.hypot(x - last.x, y - last.y) < REACH;
  if (isSecondHalf && on !== last.on) {
    last.at = at;
    return false;
  }
  last = { at, x, y, on };
  coverChanges(x, y, SOON);
  return true;
}

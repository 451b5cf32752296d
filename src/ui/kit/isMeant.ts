import { Children, isValidElement, type ReactNode } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** Taps that follow each other this soon and this close are one double tap. */
const SOON = 400;
const CLOSE = 24;

let last = { at: -SOON, x: 0, y: 0, on: '' };

/** What a button says; its counts may change between two taps that both count. */
export const wordsIn = (label: ReactNode): string =>
  Children.toArray(label)
    .map(part => (isValidElement<{ children?: ReactNode }>(part) ? wordsIn(part.props.children) : String(part)))
    .join(' ')
    .replace(/\d/g, '');

/**
 * Whether a finger means what lies under it. The second half of a double tap means what the first half pressed: it does
 * nothing to what has appeared or moved there since. Keyboards and screen readers press without a place.
 */
export function isMeant(event: GestureResponderEvent, on: string): boolean {
  const { pageX: x, pageY: y, timestamp, detail } = (event?.nativeEvent ?? {}) as any;
  if (x === undefined || detail === 0) return true;
  const at: number = timestamp ?? event.timeStamp;
  const isSecondHalf = at - last.at < SOON && Math.hypot(x - last.x, y - last.y) < CLOSE;
  if (isSecondHalf && on !== last.on) {
    last.at = at;
    return false;
  }
  last = { at, x, y, on };
  return true;
}

import type { GestureResponderEvent } from 'react-native';
import { catchTaps } from './catchTaps';

/** The second half of a double tap comes this soon, and this close. */
const SOON = 400;
const REACH = 24;

const buttonAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest('[tabindex="0"], a, input, select');
/** What a button says; its counts may change between two taps that both count. */
const wordsOn = (button?: Element | null) => (button?.ariaLabel ?? button?.textContent)?.replace(/\d/g, '');

/**
 * Each press that gets here is meant: what appears or moves under the finger soon after it is covered for that time.
 */
export function isMeant(event?: GestureResponderEvent): boolean {
  const { pageX: x, pageY: y, detail }: any = event?.nativeEvent ?? {};
  if (x === undefined || detail === 0) return true; // a keyboard's, or a screen reader's
  const pressed = buttonAt(x, y);
  const words = wordsOn(pressed);
  const end = performance.now() + SOON;
  const look = () => {
    const left = end - performance.now();
    const button = buttonAt(x, y);
    if (button !== pressed || wordsOn(button) !== words) catchTaps(left, { x, y, reach: REACH });
    else if (left > 0) requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
  return true;
}

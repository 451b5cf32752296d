import { catchTaps } from './catchTaps';

const REACH = 24;

/** The next look at what lies under the finger. */
let next = 0;

const buttonAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest('[tabindex="0"], a, input, select');
const wordsOn = (button?: Element | null) => (button?.ariaLabel ?? button?.textContent)?.replace(/\d/g, '');

/** A browser's fields and links take taps too: what changes under the finger is covered for the rest of the time. */
export function coverChanges(x: number, y: number, duration: number): void {
  const pressed = buttonAt(x, y);
  const words = wordsOn(pressed);
  const end = performance.now() + duration;
  const look = () => {
    const left = end - performance.now();
    const button = buttonAt(x, y);
    if (button !== pressed || wordsOn(button) !== words) catchTaps(left, { x, y, reach: REACH });
    else if (left > 0) next = requestAnimationFrame(look);
  };
  cancelAnimationFrame(next);
  next = requestAnimationFrame(look);
}

import { blockTaps } from './blockTaps';

const REACH = 24;

/** The next look at what lies under the finger. */
let next = 0;

const buttonAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest('[tabindex="0"], a, input, select');

/**
 * A browser's fields and links take taps too: what changes under the finger is covered for the rest of the time. A
 * button that looks like the one before it knows by itself whether it is meant.
 */
export function blockTapsOnChange(
  x: number,
  y: number,
  duration: number,
  onSwallowed: (tap: MouseEvent) => void,
): void {
  const pressed = buttonAt(x, y);
  const text = pressed?.textContent;
  const end = performance.now() + duration;
  const look = () => {
    const left = end - performance.now();
    const button = buttonAt(x, y);
    if (button !== pressed && button?.textContent !== text) {
      const pane = blockTaps(left, { x, y, reach: REACH });
      // The pane may come or go while the finger is down.
      pane.onmousedown = pane.onmouseup = onSwallowed;
    } else if (left > 0) next = requestAnimationFrame(look);
  };
  cancelAnimationFrame(next);
  next = requestAnimationFrame(look);
}

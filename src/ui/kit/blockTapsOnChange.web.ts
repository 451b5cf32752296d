import { blockTaps } from './blockTaps';

const REACH = 24;

/** The next animation frame that checks what is under the finger. */
let next = 0;

const buttonAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest('[tabindex="0"], a, input, select');

/**
 * Covers the tapped place if something else appears there, because in browsers the second half of a double tap would
 * also reach fields and links. A button with the same text as the tapped one isn't covered: `pressIfIntended` decides
 * whether its tap counts.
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
      // The cover may appear or disappear while the finger is down, so listen to both events.
      pane.onmousedown = pane.onmouseup = onSwallowed;
    } else if (left > 0) next = requestAnimationFrame(look);
  };
  cancelAnimationFrame(next);
  next = requestAnimationFrame(look);
}

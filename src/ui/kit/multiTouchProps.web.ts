import type { TouchEvent } from 'react';

const LONGEST = 500;
const REACH = 15;

/** Where and when each finger touched the screen. */
const downs = new Map<number, { x: number; y: number; at: number }>();
let areSeveral = false;

/** For a view in which several fingers can tap at the same time. Browsers only send clicks for a single finger. */
export const multiTouchProps: object = {
  onTouchStart({ timeStamp: at, touches, changedTouches }: TouchEvent) {
    areSeveral = touches.length > 1;
    if (!areSeveral) downs.clear();
    for (const { identifier, clientX: x, clientY: y } of Array.from(changedTouches))
      downs.set(identifier, { x, y, at });
  },
  onTouchEnd(event: TouchEvent) {
    // Another finger may have touched the screen outside the view.
    if (!areSeveral && !event.touches.length) return;
    if (event.cancelable) event.preventDefault();
    for (const { identifier, clientX, clientY, target } of Array.from(event.changedTouches)) {
      const { x, y, at } = downs.get(identifier)!;
      if (event.timeStamp - at > LONGEST || Math.hypot(clientX - x, clientY - y) > REACH) continue;
      target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1, clientX, clientY }));
    }
  },
};

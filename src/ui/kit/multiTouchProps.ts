/** Phones take the taps of each finger by themselves. */
export const multiTouchProps: object = {};

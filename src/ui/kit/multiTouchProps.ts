/** Phones recognise the taps of several fingers by themselves. */
export const multiTouchProps: object = {};

/** On phones only what is `Pressed` takes taps, and that knows a double tap by itself. */
export const coverChanges = (_x: number, _y: number, _duration: number, _onSwallowed: (tap: MouseEvent) => void) => {};

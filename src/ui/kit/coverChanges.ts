/** On phones what is `Pressed` knows a double tap by itself. */
export const coverChanges = (_x: number, _y: number, _duration: number, _onSwallowed: (tap: MouseEvent) => void) => {};

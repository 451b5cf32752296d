/** Does nothing on phones: all buttons there are `Pressable`s, which recognise double taps themselves. */
export const blockTapsOnChange = (
  _x: number,
  _y: number,
  _duration: number,
  _onSwallowed: (tap: MouseEvent) => void,
) => {};

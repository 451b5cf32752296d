/** On phones what is `Pressable` knows a double tap by itself. */
export const blockTapsOnChange = (
  _x: number,
  _y: number,
  _duration: number,
  _onSwallowed: (tap: MouseEvent) => void,
) => {};

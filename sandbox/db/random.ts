let state = 20_240_515;

/** A number from 0 up to 1. The sequence is the same at every start, so that the demo school is too. */
export function random(): number {
  state = (state + 0x6d2b79f5) | 0;
  let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
  mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
}

/** A whole number from the lowest to the highest, both included. */
export const between = (lowest: number, highest: number) => lowest + Math.floor(random() * (highest - lowest + 1));
export const pick = <T>(list: readonly T[]): T => list[between(0, list.length - 1)]!;

export function shuffled<T>(list: readonly T[]): T[] {
  const copy = [...list];
  for (let last = copy.length - 1; last > 0; last--) {
    const other = between(0, last);
    [copy[last], copy[other]] = [copy[other]!, copy[last]!];
  }
  return copy;
}

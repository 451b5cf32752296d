/** Whether the whole value reads as a number: "12" does, "12px" and "" don't. */
export const isNumeric = (value: any): boolean =>
  !Number.isNaN(Number.parseFloat(value)) && Number.isFinite(Number(value));

/** Ids come as numbers and as texts. */
export const isSameId = (one: unknown, other: unknown): boolean => String(one) === String(other);

/**
 * A list as it arrives: the platform writes an empty one as null. One that the reply lacks stays undefined, so that
 * nobody reads that there are none.
 */
export const emptyIfNull = <List>(list: List | null) => (list === null ? [] : list);

/** Whether two values have the same content, however deep. */
export function isEqual(one: any, other: any): boolean {
  if (Object.is(one, other)) return true;
  if (!one || !other || typeof one !== 'object' || typeof other !== 'object') return false;
  if (Object.getPrototypeOf(one) !== Object.getPrototypeOf(other)) return false;
  if (one instanceof Date) return one.getTime() === other.getTime();
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every(key => Object.hasOwn(other, key) && isEqual(one[key], other[key]))
  );
}

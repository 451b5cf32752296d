/** Has no lookbehind, because Safari before 16.4 supports none, and the whole app would fail to load. */
const WORD = /\p{N}+|(?:(?!\p{Ll}\p{Lu}|\p{Lu}\p{Lu}\p{Ll})\p{L})*\p{L}/gu;

const wordsOf = (key: string) => (key.match(WORD) ?? []).map(word => word.toLowerCase());

const toCamel = (key: string) =>
  wordsOf(key)
    .map((word, index) => (index === 0 ? word : word.charAt(0).toUpperCase() + word.slice(1)))
    .join('');
const toSnake = (key: string) => wordsOf(key).join('_');
const toUpperSnake = (key: string) => toSnake(key).toUpperCase();

const isPlainRecord = (value: unknown): value is Record<string, unknown> => {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || prototype === Object.prototype;
};

function convertKeys(value: unknown, convert: (key: string) => string): any {
  // All records of a list have the same few keys, so each key is converted only once.
  const names = new Map<string, string>();
  const nameOf = (key: string) => {
    const known = names.get(key);
    if (known !== undefined) return known;
    const name = convert(key);
    names.set(key, name);
    return name;
  };
  const copy = (part: unknown): unknown => {
    if (Array.isArray(part)) return part.map(copy);
    if (!isPlainRecord(part)) return part;
    return Object.fromEntries(Object.entries(part).map(([key, entry]) => [nameOf(key), copy(entry)]));
  };
  return copy(value);
}

/** Deep copies with all keys renamed, even keys that are data. If two keys get the same name, the later one wins. */
export const convertSnakeCaseKeysToCamelCase = (value: unknown): any => convertKeys(value, toCamel);
export const convertCamelCaseKeysToSnakeCase = (value: unknown): any => convertKeys(value, toSnake);
export const convertCamelCaseKeysToUpperSnakeCase = (value: unknown): any => convertKeys(value, toUpperSnake);

import { plainTexts, secureTexts } from '@/platform/storedTexts';

const lastOperations = new Map<string, Promise<unknown>>();

/** Runs the operations on one key one after another. Otherwise a slow save could finish after a later delete. */
function enqueue<Result>(key: string, work: () => Promise<Result>): Promise<Result> {
  const operation = (lastOperations.get(key) ?? Promise.resolve()).then(work, work);
  lastOperations.set(key, operation);
  return operation;
}

const parse = (text: string | null): any => (text && JSON.parse(text)) || {};
const toText = (value: unknown): string => JSON.stringify(value ?? null);

/**
 * A record in the device's storage, read and written as a whole. `load` returns an empty object if nothing is stored,
 * and rejects if the stored text isn't JSON. With `secure`, the record is in the phone's secure store.
 */
export function StorageEngine(key: string, { secure = false } = {}) {
  const texts = secure ? secureTexts : plainTexts;
  return {
    load: (): Promise<any> => enqueue(key, async () => parse(await texts.getItem(key))),
    save: (value: unknown): Promise<void> => {
      const text = toText(value);
      return enqueue(key, () => texts.setItem(key, text));
    },
    /**
     * Stores what `change` returns for the stored record. If that is undefined, the record is deleted. If it is the
     * same object, nothing is written. No other operation on this key runs in between.
     */
    update: (change: (stored: any) => unknown): Promise<void> =>
      enqueue(key, async () => {
        const stored = parse(await texts.getItem(key));
        const next = change(stored);
        if (next === undefined) await texts.removeItem(key);
        else if (next !== stored) await texts.setItem(key, toText(next));
      }),
    delete: (): Promise<void> => enqueue(key, () => texts.removeItem(key)),
  };
}

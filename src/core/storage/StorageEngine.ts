import { plainTexts, secureTexts } from '@/platform/storedTexts';

const turns = new Map<string, Promise<unknown>>();

/** Works on one key happen one after the other, so that a late save cannot follow a delete. */
function inTurn<Result>(key: string, work: () => Promise<Result>): Promise<Result> {
  const turn = (turns.get(key) ?? Promise.resolve()).then(work, work);
  turns.set(key, turn);
  return turn;
}

const parse = (text: string | null): any => (text && JSON.parse(text)) || {};
const toText = (value: unknown): string => JSON.stringify(value ?? null);

/**
 * One record of the device's own storage, read and written whole. Nothing stored reads as an empty record; text that is
 * no JSON rejects. `secure` keeps the record in the phone's secure store.
 */
export function StorageEngine(key: string, { secure = false } = {}) {
  const texts = secure ? secureTexts : plainTexts;
  return {
    load: (): Promise<any> => inTurn(key, async () => parse(await texts.getItem(key))),
    save: (value: unknown): Promise<void> => {
      const text = toText(value);
      return inTurn(key, () => texts.setItem(key, text));
    },
    /**
     * Saves what `change` makes of the stored record, and deletes it where that is nothing; the record itself is left
     * as it stands. No other write comes in between.
     */
    update: (change: (stored: any) => unknown): Promise<void> =>
      inTurn(key, async () => {
        const stored = parse(await texts.getItem(key));
        const next = change(stored);
        if (next === undefined) await texts.removeItem(key);
        else if (next !== stored) await texts.setItem(key, toText(next));
      }),
    delete: (): Promise<void> => inTurn(key, () => texts.removeItem(key)),
  };
}

import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts by key, each stored on its own. Calls run in the order in which they were made. */
export interface Entries {
  read(key: string): Promise<string | null>;
  /** Returns the keys that begin with `start`. */
  keys(start: string): Promise<string[]>;
  readAll(start: string): Promise<Record<string, string>>;
  /**
   * Stores the text that `change` returns. Null removes the entry, undefined leaves it unchanged. Nothing else changes
   * the entry in between. `change` gets undefined if the stored text can't be read.
   */
  update(key: string, change: (text: string | null | undefined) => string | null | undefined): Promise<void>;
}

let last: Promise<unknown> = Promise.resolve();
function enqueue<Result>(work: () => Promise<Result>): Promise<Result> {
  const operation = last.then(work, work);
  last = operation;
  return operation;
}

const keysFrom = async (start: string) => (await AsyncStorage.getAllKeys()).filter(key => key.startsWith(start));

/** In the device's plain storage. */
export const plainEntries: Entries = {
  read: key => enqueue(() => AsyncStorage.getItem(key)),
  keys: start => enqueue(() => keysFrom(start)),
  readAll: start =>
    enqueue(
      async () => Object.fromEntries(await AsyncStorage.multiGet(await keysFrom(start))) as Record<string, string>,
    ),
  update: (key, change) =>
    enqueue(async () => {
      const text = change(await AsyncStorage.getItem(key));
      if (text === null) await AsyncStorage.removeItem(key);
      else if (text !== undefined) await AsyncStorage.setItem(key, text);
    }),
};

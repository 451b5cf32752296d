import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts by key, each stored by itself. What is asked for first happens first. */
export interface Entries {
  read(key: string): Promise<string | null>;
  /** Of all entries whose key begins so. */
  keys(start: string): Promise<string[]>;
  readAll(start: string): Promise<Record<string, string>>;
  /**
   * Stores what `change` makes of an entry, removes it for null, and leaves it for undefined. Nothing else changes it
   * meanwhile. `change` gets undefined where nobody can say what is stored.
   */
  update(key: string, change: (text: string | null | undefined) => string | null | undefined): Promise<void>;
}

let last: Promise<unknown> = Promise.resolve();
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const turn = last.then(work, work);
  last = turn;
  return turn;
}

const keysFrom = async (start: string) => (await AsyncStorage.getAllKeys()).filter(key => key.startsWith(start));

/** In the device's plain storage. */
export const plainEntries: Entries = {
  read: key => inTurn(() => AsyncStorage.getItem(key)),
  keys: start => inTurn(() => keysFrom(start)),
  readAll: start =>
    inTurn(
      async () => Object.fromEntries(await AsyncStorage.multiGet(await keysFrom(start))) as Record<string, string>,
    ),
  update: (key, change) =>
    inTurn(async () => {
      const text = change(await AsyncStorage.getItem(key));
      if (text === null) await AsyncStorage.removeItem(key);
      else if (text !== undefined) await AsyncStorage.setItem(key, text);
    }),
};

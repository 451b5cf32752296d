import AsyncStorage from '@react-native-async-storage/async-storage';

/** Texts by key, each stored by itself. What is asked for first happens first. */
export interface Entries {
  read(key: string): Promise<string | null>;
  /** All whose key begins so. */
  readAll(start: string): Promise<Record<string, string>>;
  /** Stores what `change` makes of an entry, or removes it for null. Nothing else changes it meanwhile. */
  update(key: string, change: (text: string | null) => string | null): Promise<void>;
}

let last: Promise<unknown> = Promise.resolve();
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const turn = last.then(work, work);
  last = turn;
  return turn;
}

/** In the device's plain storage. */
export const plainEntries: Entries = {
  read: key => inTurn(() => AsyncStorage.getItem(key)),
  readAll: start =>
    inTurn(async () => {
      const keys = (await AsyncStorage.getAllKeys()).filter(key => key.startsWith(start));
      return Object.fromEntries(await AsyncStorage.multiGet(keys)) as Record<string, string>;
    }),
  update: (key, change) =>
    inTurn(async () => {
      const text = change(await AsyncStorage.getItem(key));
      await (text === null ? AsyncStorage.removeItem(key) : AsyncStorage.setItem(key, text));
    }),
};
